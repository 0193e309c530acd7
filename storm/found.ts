/*
 * Turns storm histories kept as plain text into the objects that importers of `found` receive.
 * Each entry in the table holds a sentence saying what went wrong, a comma-separated list of
 * people, and a block of text with one step per line. When the module loads, a single pass over
 * the table splits the people into names and browser positions and hands each step line to
 * `parseStep`. The result keeps the order of the table. In the steps, the number behind a `#` is
 * the number of the step that made the record, as in `15 … create project #15` and the later `in
 * #15`, so renumbering one means changing both.
 */
import { type History, parseStep } from './history/step.ts';

/** Histories that the storm once failed in, as it printed them. */
const FOUND: [name: string, people: string, steps: string][] = [
  [
    'changes of a task overtook each other when made through different calls',
    'ada',
    `2 +0 ms phone 0: edit task ada's other task (22)
     3 +0 ms phone 0: set date task ada's other task (537)
     4 +0 ms phone 0: archive task ada's other task (817)`,
  ],
  [
    'a change waited for ever when the session could not be refreshed at once',
    'ada',
    `7 +4000420 ms phone 0: go offline (0)
     8 +0 ms phone 0: edit task company task (222)
     9 +0 ms phone 0: next request lost before the server
     10 +0 ms phone 0: next request delivered late
     11 +100 ms phone 0: go online (793)
     12 +0 ms phone 0: next request answered by a login page
     13 +9000 ms phone 0: next request delivered late`,
  ],
  [
    'a new record was shown twice while its creation was sent again',
    'ada',
    `15 +4050571 ms phone 0: edit task company task (317)
     16 +25 ms phone 0: create task #16 in ada's task (84)
     17 +0 ms phone 0: next request lost before the server
     19 +0 ms phone 0: next request answer lost
     20 +25 ms phone 0: refresh (750)
     21 +25 ms phone 0: create project #21 (221)`,
  ],
  [
    'an edit was not shown while the pass went on that had made its record',
    'ada',
    `2 +0 ms phone 0: go offline (533)
     4 +0 ms phone 0: create task #4 in company other task (452)
     11 +0 ms phone 0: edit task ada's task (595)
     12 +0 ms phone 0: go online (3)
     15 +0 ms phone 0: edit more task #4 (710)
     16 +0 ms phone 0: next request never answered
     17 +100 ms phone 0: edit task #4 (772)`,
  ],
  [
    'a new record was missing after the app had been killed twice',
    'ada',
    `9 +0 ms phone 0: go offline (644)
     11 +0 ms phone 0: create note #11 (997)
     12 +0 ms phone 0: create checklist #12 (965)
     14 +0 ms phone 0: kill (418)
     15 +0 ms phone 0: go online (122)
     18 +76 ms phone 0: kill (607)`,
  ],
  [
    'changes overtook each other when somebody else had made the record on the same phone',
    'ada',
    `26 +0 ms phone 0: go offline (751)
     28 +0 ms phone 0: create note #28 in company task (29)
     30 +0 ms phone 0: go online (325)
     33 +0 ms phone 0: sign in (943)
     34 +5000 ms phone 0: next request answer lost
     37 +0 ms phone 0: edit note #28 (135)
     38 +0 ms phone 0: unarchive note #28 (102)
     41 +11 ms phone 0: next request lost before the server
     48 +38 ms phone 0: restore note #28 (124)`,
  ],
  [
    'an assignment under way when the app was put away came after a later change',
    'ada',
    `4 +0 ms phone 0: put away (281)
     7 +0 ms phone 0: next request delivered late
     8 +0 ms phone 0: assign note company note (15)
     10 +0 ms phone 0: move note company note in company project (247)`,
  ],
  [
    "an edit that had been read over the server's answer was taken for the server's own text",
    'ada, ada, ada',
    `2 +0 ms phone 1: put away (220)
     5 +0 ms phone 1: create task #5 in ada's project (519)
     12 +5000 ms phone 1: set status task #5 (306)
     13 +50 ms phone 1: take up (255)
     16 +0 ms phone 2: edit task company other task (495)
     18 +140 ms phone 0: end sessions (174)
     20 +0 ms phone 1: edit task company other task (791)
     24 +0 ms phone 0: set status task company other task (37)`,
  ],
  [
    'a new record was shown twice once the session had been refused',
    'ada, bob',
    `15 +0 ms phone 1: next request answer lost
     21 +0 ms phone 1: next request refused for now
     24 +0 ms phone 1: create project #24 (380)
     26 +0 ms phone 1: read lists (734)
     28 +50 ms phone 1: end sessions (97)`,
  ],
  [
    'a refused text went on being shown, since a reading had come in while it was sent',
    'ada',
    `15 +0 ms phone 0: edit more note ada's note (108)
     26 +100 ms phone 0: refresh (769)
     27 +130 ms phone 0: next request refused for now
     28 +25 ms phone 0: edit more note ada's note (301)
     29 +0 ms phone 0: edit checklist ada's checklist (573)`,
  ],
  [
    "a refused title was dropped when a later save repeated the server's",
    'ada, ada, ada',
    `3 +0 ms phone 0: next request answer lost
     7 +0 ms phone 0: save task ada's task (732)
     9 +0 ms phone 0: edit task ada's task (803)
     11 +0 ms phone 1: edit task ada's task (356)
     12 +5000 ms phone 0: save task ada's task (484)`,
  ],
  [
    'an edit was lost in a settled change whose first send had come through late',
    'ada, ada',
    `5 +0 ms phone 0: next request delivered late
     7 +0 ms phone 0: edit more note company note (384)
     9 +0 ms phone 1: edit note company note (878)
     12 +0 ms phone 0: save note ada's note (522)
     15 +0 ms phone 1: create project #15 in company (685)
     16 +1 ms phone 0: put away (127)
     29 +5000 ms phone 0: go offline (650)
     32 +0 ms phone 0: settle (242)
     34 +0 ms phone 0: move note company note in #15 (260)`,
  ],
  [
    "a refused title was dropped when a save that repeated the server's was sent again",
    'ada, ada',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: edit task ada's task (1)
     3 +0 ms phone 1: edit task ada's task (1)
     4 +5000 ms phone 0: go online (0)
     5 +5000 ms phone 0: refresh (0)
     6 +5000 ms phone 0: go offline (0)
     7 +0 ms phone 0: save task ada's task (0)
     8 +0 ms phone 1: edit task ada's task (1)
     9 +5000 ms phone 0: go online (0)
     10 +5000 ms phone 0: settle (14)`,
  ],
  [
    'a refused text was merged away because the next save had repeated it',
    'ada, ada',
    `1 +0 ms phone 0: next request lost before the server
     2 +0 ms phone 0: edit more task ada's task (1)
     3 +10 ms phone 0: go offline (0)
     4 +100 ms phone 0: save task ada's task (1)
     5 +0 ms phone 1: edit more task ada's task (1)
     6 +5000 ms phone 0: go online (0)
     7 +5000 ms phone 0: settle (0)`,
  ],
  [
    'a refused title was dropped by a save from a screen that was older than the stored copy',
    'ada, ada',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: edit task ada's task (1)
     3 +0 ms phone 1: edit task ada's task (1)
     4 +5000 ms phone 0: go online (0)
     6 +5000 ms phone 1: edit task ada's task (1)
     7 +5000 ms phone 0: refresh (0)
     8 +5000 ms phone 1: edit task ada's task (1)
     9 +5000 ms phone 0: edit more task ada's task (1)
     10 +5000 ms phone 0: save task ada's task (0)`,
  ],
  [
    'a refused title was dropped by a save from a screen that was newer than the stored copy',
    'ada, ada',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: edit task ada's task (1)
     3 +0 ms phone 1: edit task ada's task (1)
     4 +5000 ms phone 0: go online (0)
     5 +5000 ms phone 0: go offline (0)
     6 +0 ms phone 0: edit more task ada's task (1)
     7 +0 ms phone 0: next request refused for now
     8 +100 ms phone 0: go online (0)
     9 +100 ms phone 0: refresh (0)
     10 +200 ms phone 0: save task ada's task (0)`,
  ],
  [
    'a person of the storm saved over their own text from a screen that was no longer drawn',
    'ada, bob',
    `8 +0 ms phone 1: next request answer lost
     9 +0 ms phone 1: shut out (343)
     13 +0 ms phone 1: edit project company project (13)
     16 +100 ms phone 1: go offline (333)
     21 +0 ms phone 1: save project company project (206)
     23 +0 ms phone 1: save project company project (407)`,
  ],
  [
    'a note was refused and copied while its first send was still on its way',
    'ada, ada',
    `13 +0 ms phone 0: put away (890)
     32 +0 ms phone 1: create note #32 in ada's project (556)
     37 +0 ms phone 0: next request delivered late
     38 +1 ms phone 0: create note #38 in ada's project (92)
     43 +590 ms phone 0: archive note #32 (93)
     44 +60000 ms phone 0: refresh (0)
     45 +5000 ms phone 0: settle (14)`,
  ],
  [
    "a title that was refused a second time was dropped for a save that had repeated the server's",
    'ada, ada',
    `6 +0 ms phone 0: next request delivered late
     7 +0 ms phone 0: go offline (979)
     8 +0 ms phone 0: edit project company project (261)
     9 +0 ms phone 0: restore project company project (157)
     10 +0 ms phone 0: next request answer lost
     11 +0 ms phone 0: create checklist #11 (687)
     16 +0 ms phone 1: edit project company project (548)
     20 +100 ms phone 1: go offline (172)
     31 +0 ms phone 1: trash project company project (993)
     44 +0 ms phone 0: go online (986)
     50 +5000 ms phone 0: go offline (498)
     55 +0 ms phone 0: save project company project (342)
     56 +0 ms phone 1: create task #56 in company project (197)
     57 +5000 ms phone 1: go online (0)
     58 +5000 ms phone 0: go online (0)
     59 +60000 ms phone 0: settle (11)`,
  ],
  [
    'a new record was shown twice when the app had been killed during its first send',
    'ada',
    `3 +0 ms phone 0: go offline (851)
     4 +0 ms phone 0: restore note ada's note (650)
     7 +0 ms phone 0: edit task ada's task (606)
     11 +0 ms phone 0: go online (205)
     13 +0 ms phone 0: go offline (370)
     14 +0 ms phone 0: archive project company project (485)
     15 +0 ms phone 0: save project company project (663)
     20 +0 ms phone 0: edit checklist company checklist (864)
     28 +0 ms phone 0: create checklist #28 (633)
     29 +0 ms phone 0: slow down (403)
     34 +0 ms phone 0: next request answer lost
     41 +0 ms phone 0: edit note company note (407)
     43 +100 ms phone 0: go online (340)
     52 +551 ms phone 0: kill (777)
     53 +130 ms phone 0: go offline (604)
     54 +100 ms phone 0: go offline (35)`,
  ],
  [
    'a new record was shown twice when the app had been killed during a send after a refusal for now',
    'ada',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: create note #2 (0)
     3 +0 ms phone 0: next request refused for now
     4 +0 ms phone 0: next request never answered
     5 +100 ms phone 0: go online (0)
     6 +10000 ms phone 0: next request refused for now
     7 +0 ms phone 0: next request refused for now
     8 +0 ms phone 0: next request refused for now
     9 +0 ms phone 0: next request refused for now
     10 +0 ms phone 0: kill (0)
     11 +500 ms phone 0: refresh (0)`,
  ],
  [
    'a queued change overtook one that was still on its way from the session before',
    'ada',
    `3 +0 ms phone 0: next request answered late
     4 +0 ms phone 0: sign in (22)
     7 +2630 ms phone 0: next request delivered late
     8 +0 ms phone 0: archive task ada's task (253)
     9 +0 ms phone 0: next request lost before the server
     10 +0 ms phone 0: set date task ada's task (817)
     11 +2500 ms phone 0: refresh (286)`,
  ],
  [
    'a change sent at once overtook one that was still on its way from the session before',
    'ada',
    `1 +0 ms phone 0: next request answered late
     2 +0 ms phone 0: sign in (22)
     3 +2630 ms phone 0: next request delivered late
     4 +0 ms phone 0: archive task ada's task (253)
     5 +0 ms phone 0: next request lost before the server
     6 +1000 ms phone 0: set date task ada's task (817)
     7 +1500 ms phone 0: refresh (286)`,
  ],
  [
    'a repeated text was merged away after an earlier change had been answered',
    'ada, ada',
    `2 +0 ms phone 1: edit task company task (593)
     3 +25 ms phone 1: go offline (855)
     5 +0 ms phone 1: open company (428)
     17 +0 ms phone 1: edit more task company task (625)
     26 +0 ms phone 0: archive task company task (262)
     31 +100 ms phone 1: go online (525)
     37 +100 ms phone 1: go offline (699)
     39 +0 ms phone 1: save task company task (377)
     40 +0 ms phone 1: go online (0)
     41 +5000 ms phone 1: settle (0)`,
  ],
  [
    'nothing was sent after the app had been killed while it stored a sign-in',
    'ada',
    `29 +0 ms phone 0: slow down (381)
     37 +0 ms phone 0: next request answered by a login page
     38 +0 ms phone 0: edit task company other task (128)
     43 +78 ms phone 0: kill (274)
     44 +0 ms phone 0: end sessions (474)
     52 +5000 ms phone 0: sign in (738)
     54 +130 ms phone 0: kill (484)`,
  ],
  [
    'the stored copies missed an edit that had joined a change at the moment of its sending',
    'ada',
    `4 +0 ms phone 0: open company (697)
     12 +0 ms phone 0: go offline (738)
     13 +0 ms phone 0: edit project company project (198)
     14 +0 ms phone 0: slow down (350)
     15 +5000 ms phone 0: go online (577)
     18 +20 ms phone 0: save project company project (600)
     21 +2511 ms phone 0: kill (512)`,
  ],
  [
    "an offline edit replaced what others had written between the screen's copy and the stored one",
    'ada, bob, ada',
    `2 +0 ms phone 1: sign in (594)
     31 +5000 ms phone 1: edit more task ada's other task (761)
     32 +0 ms phone 2: edit task ada's other task (723)
     35 +100 ms phone 2: go offline (244)
     41 +0 ms phone 2: save task ada's other task (884)
     42 +5000 ms phone 2: go online (0)`,
  ],
  [
    'a new record was shown twice when the answer to its creation could not be stored',
    'ada, bob',
    `8 +0 ms phone 0: go offline (228)
     10 +0 ms phone 0: create note #10 in ada's task (512)
     12 +0 ms phone 0: create note #12 in company project (633)
     16 +0 ms phone 0: spoil a write (3)
     17 +0 ms phone 0: go online (437)
     22 +5000 ms phone 0: refresh (0)`,
  ],
  [
    "a save repeated an old title over somebody else's once an earlier refusal of the note was settled",
    'ada, ada',
    `22 +0 ms phone 0: next request answered late
     25 +0 ms phone 0: refresh (774)
     30 +0 ms phone 1: edit note ada's note (53)
     31 +1 ms phone 0: save note ada's note (738)
     41 +5000 ms phone 0: spoil a write (958)
     47 +0 ms phone 0: settle (633)
     58 +0 ms phone 0: save note ada's note (188)`,
  ],
  [
    'a new list that was archived before its creation was answered was shown twice',
    'ada',
    `1 +0 ms phone 0: go offline (300)
     2 +0 ms phone 0: open company (622)
     3 +0 ms phone 0: create checklist #3 in company project (328)
     4 +0 ms phone 0: next request answered late
     7 +0 ms phone 0: go online (274)
     9 +0 ms phone 0: unarchive task ada's other task (655)
     13 +100 ms phone 0: kill (891)
     23 +0 ms phone 0: archive checklist #3 (450)
     39 +100 ms phone 0: open company (953)
     40 +0 ms phone 0: unarchive checklist company checklist (336)`,
  ],
  [
    "a title typed over a refused one replaced somebody else's unseen",
    'ada, bob, ada',
    `1 +0 ms phone 1: go offline (0)
     2 +0 ms phone 1: edit note company note (0)
     3 +0 ms phone 2: edit note company note (0)
     4 +5000 ms phone 1: go online (0)
     5 +5000 ms phone 1: edit note company note (0)
     6 +0 ms phone 1: edit more note company note (0)
     7 +5000 ms phone 1: leave (0)`,
  ],
  [
    'a merge kept an item that was removed where it had no id of the server yet',
    'ada, bob',
    `6 +0 ms phone 1: next request answered by a login page
     7 +0 ms phone 1: go offline (651)
     12 +0 ms phone 1: open company (857)
     18 +0 ms phone 1: archive checklist bob's checklist (712)
     22 +0 ms phone 1: go online (419)
     26 +0 ms phone 1: next request never answered
     29 +0 ms phone 1: create checklist #29 in company (274)
     30 +0 ms phone 1: edit more checklist bob's checklist (978)
     32 +40000 ms phone 1: next request delivered late
     33 +0 ms phone 1: edit more checklist bob's checklist (926)
     36 +0 ms phone 1: sign in (283)`,
  ],
  [
    'the judge wanted the ticks of different items in their order',
    'ada',
    `19 +0 ms phone 0: next request delivered late
     20 +0 ms phone 0: tick checklist company checklist (446)
     23 +0 ms phone 0: tick checklist company checklist (703)`,
  ],
  [
    'a name was overwritten after a restore that the server had no need of',
    'ada, ada, ada',
    `4 +0 ms phone 1: archive checklist ada's checklist (914)
     7 +0 ms phone 0: sign in (228)
     9 +0 ms phone 0: put away (863)
     11 +5000 ms phone 1: edit checklist ada's checklist (861)
     13 +1 ms phone 0: restore checklist ada's checklist (895)
     14 +0 ms phone 0: edit checklist ada's checklist (626)`,
  ],
  [
    'the judge forgot what had joined a refused text just before it was given up',
    'ada, ada',
    `21 +0 ms phone 0: save note ada's note (88)
     25 +0 ms phone 1: save note ada's note (746)
     28 +100 ms phone 1: archive note ada's note (849)
     32 +0 ms phone 1: edit more note ada's note (928)
     33 +0 ms phone 1: settle (802)`,
  ],
  [
    "what was written while a sign-in ended was sent in nobody's name",
    'ada',
    `1 +0 ms phone 0: edit more note ada's note (1)
     2 +5000 ms phone 0: end sessions (0)
     3 +0 ms phone 0: edit more note ada's note (1)
     4 +100 ms phone 0: refresh (0)
     5 +20000 ms phone 0: refresh (0)`,
  ],
  [
    'an item typed behind a tick without an answer was gone when the app was put away and ended',
    'ada',
    `1 +0 ms phone 0: tick checklist ada's checklist (0)
     2 +10 ms phone 0: next request never answered
     3 +100 ms phone 0: edit more checklist ada's checklist (0)
     4 +100 ms phone 0: put away (0)
     5 +3500 ms phone 0: kill (0)`,
  ],
  [
    'the refused deletion of an item also deleted what was written there after the question came up',
    'ada, ada',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: edit more checklist ada's checklist (5)
     3 +0 ms phone 1: edit more checklist ada's checklist (7)
     4 +5000 ms phone 0: go online (0)
     5 +5000 ms phone 1: edit more checklist ada's checklist (7)
     6 +5000 ms phone 0: settle (7)`,
  ],
  [
    'what was typed into an item replaced a text that had come since its field was opened',
    'ada, ada',
    `1 +0 ms phone 0: edit more checklist ada's checklist (1)
     2 +5000 ms phone 1: edit more checklist ada's checklist (7)
     3 +5000 ms phone 0: leave (0)`,
  ],
  [
    'a list that was read while it got a new name showed the old one',
    'ada',
    `3 +0 ms phone 0: slow down (615)
     13 +0 ms phone 0: go offline (974)
     19 +0 ms phone 0: create checklist #19 (115)
     23 +100 ms phone 0: edit checklist #19 (164)
     28 +100 ms phone 0: edit checklist #19 (114)
     32 +28 ms phone 0: go online (277)
     33 +0 ms phone 0: trash task ada's other task (905)`,
  ],
  [
    'a deleted note was saved under a made-up name because somebody had opened it',
    'ada, bob',
    `23 +0 ms phone 1: next request answer lost
     25 +0 ms phone 1: create note #25 (237)
     29 +0 ms phone 1: edit task bob's task (180)
     30 +100 ms phone 1: delete note #25 (656)
     31 +50 ms phone 1: edit note #25 (12)
     35 +100 ms phone 1: put away (874)
     36 +0 ms phone 0: go offline (614)`,
  ],
  [
    'items that were changed behind an offline archiving went back to the texts from before',
    'ada, bob',
    `1 +0 ms phone 0: begin checklist #1 in company other task (418)
     2 +0 ms phone 1: refresh (0)
     3 +100 ms phone 0: go offline (0)
     4 +0 ms phone 0: edit more checklist #1 (901)
     5 +0 ms phone 0: save checklist #1 (871)
     6 +0 ms phone 1: edit more checklist #1 (161)
     7 +0 ms phone 1: save checklist #1 (514)
     8 +100 ms phone 0: go online (0)
     9 +0 ms phone 1: edit more checklist #1 (715)
     10 +100 ms phone 0: go offline (0)
     11 +0 ms phone 0: archive checklist #1 (0)
     12 +5000 ms phone 0: leave (0)
     13 +5000 ms phone 1: leave (0)
     14 +5000 ms phone 0: go online (0)
     15 +60000 ms phone 0: settle (1)
     16 +60000 ms phone 0: settle (7)`,
  ],
  [
    'items that met those of somebody else while their author signed out were gone',
    'ada, ada',
    `1 +0 ms phone 1: edit more checklist company checklist (926)
     2 +1 ms phone 0: edit more checklist company checklist (459)
     3 +0 ms phone 0: sign in (951)`,
  ],
  [
    'items that met those of somebody else while their author lost access were gone',
    'ada, bob',
    `16 +0 ms phone 1: edit more checklist company checklist (792)
     17 +0 ms phone 0: save checklist company checklist (908)
     18 +50 ms phone 0: shut out (53)`,
  ],
  [
    'a note that was queued as the server fell silent was taken for a list made before',
    'ada',
    `2 +0 ms phone 0: begin checklist #2 (429)
     4 +25 ms phone 0: server falls silent (466)
     13 +5000 ms phone 0: begin note #13 (355)
     14 +0 ms phone 0: server speaks (787)
     15 +0 ms phone 0: go offline (741)
     17 +100 ms phone 0: settle (165)`,
  ],
  [
    'an alert about a note that was opened again went unnoticed',
    'ada',
    `3 +0 ms phone 0: trash note ada's note (239)
     5 +0 ms phone 0: edit note ada's note (199)
     8 +100 ms phone 0: edit more checklist ada's checklist (5)
     9 +0 ms phone 0: edit more note ada's note (466)
     19 +160980 ms phone 0: kill (70)`,
  ],
  [
    'a change whose request got lost overwrote what a refused one had hidden',
    'ada, bob, ada',
    `11 +0 ms phone 2: edit checklist company checklist (127)
     13 +0 ms phone 1: edit more project company project (696)
     15 +0 ms phone 2: edit project company project (901)
     16 +0 ms phone 2: put away (795)
     17 +0 ms phone 2: edit more task company task (122)
     19 +0 ms phone 2: save project company project (277)
     20 +130 ms phone 2: next request answered by a login page
     23 +5000 ms phone 2: save project company project (25)
     27 +100 ms phone 2: next request delivered late
     34 +0 ms phone 2: edit more project company project (636)
     38 +0 ms phone 2: server falls silent (7)
     46 +42577 ms phone 2: edit project company project (55)`,
  ],
  [
    'a queued save of items was missing from the stored copy until the next refresh',
    'ada',
    `4 +0 ms phone 0: create checklist #4 in company (124)
     7 +0 ms phone 0: begin note #7 in ada's other task (963)
     11 +0 ms phone 0: create checklist #11 in ada's other task (923)
     24 +100 ms phone 0: edit checklist #4 (126)
     26 +0 ms phone 0: go offline (970)
     27 +0 ms phone 0: edit checklist #4 (842)
     33 +0 ms phone 0: begin note #33 in ada's other task (153)
     45 +100 ms phone 0: edit more checklist ada's checklist (553)
     46 +0 ms phone 0: save checklist #4 (144)
     47 +0 ms phone 0: tick checklist #11 (694)
     51 +0 ms phone 0: unarchive note #33 (390)`,
  ],
  [
    'a list made offline forgot what others added to it before its next refresh',
    'ada, ada, ada',
    `1 +0 ms phone 2: create checklist #1 (491)
     2 +0 ms phone 2: go offline (394)
     3 +0 ms phone 0: begin checklist #3 in ada's other task (43)
     17 +100 ms phone 2: go online (309)
     18 +0 ms phone 0: refresh (201)
     19 +0 ms phone 2: next request answered by a login page
     29 +5000 ms phone 0: save checklist #1 (411)
     30 +0 ms phone 2: edit more checklist #1 (333)`,
  ],
  [
    'a note that was edited after its deletion came back without a name',
    'ada',
    `1 +0 ms phone 0: create note #1 in company (537)
     6 +100 ms phone 0: tick note #1 (143)
     8 +0 ms phone 0: create checklist #8 in ada's task (766)
     10 +100 ms phone 0: trash checklist #8 (50)
     11 +0 ms phone 0: delete note #1 (730)
     17 +0 ms phone 0: refresh (395)
     18 +0 ms phone 0: save checklist #8 (402)
     23 +100 ms phone 0: leave (897)
     27 +100 ms phone 0: server falls silent (597)
     31 +0 ms phone 0: edit more note #1 (740)
     38 +42680 ms phone 0: settle (45)`,
  ],
  [
    'an older refused text replaced the one that was written over it in the list that still showed it',
    'ada, bob',
    `1 +0 ms phone 1: create checklist #1 in company (65)
     6 +100 ms phone 1: edit more checklist #1 (809)
     7 +1 ms phone 0: refresh (2)
     11 +100 ms phone 1: edit checklist #1 (761)
     12 +0 ms phone 0: go offline (512)
     13 +0 ms phone 0: save checklist #1 (353)
     14 +0 ms phone 0: edit checklist #1 (861)
     15 +1 ms phone 0: go online (519)
     16 +60 ms phone 0: go offline (519)
     21 +0 ms phone 0: save checklist #1 (799)
     35 +100 ms phone 0: edit checklist #1 (199)`,
  ],
  [
    "a list's new name was overwritten unseen after its items had been merged",
    'ada, ada, bob',
    `2 +0 ms phone 2: begin checklist #2 in company (672)
     7 +100 ms phone 0: refresh (2)
     13 +100 ms phone 2: edit checklist #2 (873)
     14 +0 ms phone 0: go offline (0)
     15 +0 ms phone 0: begin checklist #15 in company (370)
     35 +0 ms phone 0: save checklist #2 (60)
     37 +0 ms phone 0: edit more checklist #15 (227)
     45 +0 ms phone 0: go online (423)
     46 +120 ms phone 0: go offline (423)
     62 +0 ms phone 0: edit checklist #2 (56)`,
  ],
  [
    'items that somebody had just chosen in a conflict were removed by what they wrote in the open list meanwhile',
    'ada, bob',
    `2 +0 ms phone 1: create checklist #2 in company (365)
     5 +1 ms phone 0: refresh (2)
     8 +100 ms phone 1: save checklist #2 (212)
     9 +0 ms phone 1: save checklist #2 (904)
     11 +0 ms phone 1: go offline (165)
     12 +100 ms phone 1: edit checklist #2 (169)
     14 +0 ms phone 1: go online (437)
     16 +0 ms phone 0: edit checklist #2 (107)
     21 +100 ms phone 1: settle (977)
     22 +0 ms phone 1: save checklist #2 (855)`,
  ],
  [
    'an item got lost that was written in a list just after the right to edit it was gone',
    'ada, bob',
    `1 +0 ms phone 1: assign checklist company checklist (873)
     3 +100 ms phone 0: shut out (143)
     16 +0 ms phone 1: save checklist company checklist (399)
     17 +100 ms phone 0: go offline (656)`,
  ],
  [
    'a task that had left the archive was missing, and its new title was overwritten unseen',
    'ada, ada, ada',
    `1 +0 ms phone 1: create task #1 in company task (437)
     25 +0 ms phone 1: save note ada's note (852)
     26 +0 ms phone 2: kill (513)
     30 +5000 ms phone 2: save task #1 (855)
     31 +0 ms phone 1: archive task #1 (853)
     34 +0 ms phone 1: unarchive task #1 (929)
     39 +100 ms phone 1: next request refused for now
     48 +0 ms phone 1: edit task #1 (637)`,
  ],
  [
    'a list that was being opened showed its old name again after it was renamed',
    'ada',
    `23 +0 ms phone 0: go offline (597)
     24 +0 ms phone 0: create checklist #24 in company (182)
     29 +0 ms phone 0: tick checklist ada's checklist (63)
     32 +0 ms phone 0: slow down (439)
     49 +0 ms phone 0: edit checklist #24 (857)
     51 +26 ms phone 0: edit checklist company checklist (591)
     56 +11 ms phone 0: reorder checklist #24 (24)
     57 +100 ms phone 0: kill (344)`,
  ],
  [
    'the last letters of a note were lost when they came just after the app was left',
    'ada',
    `1 +0 ms phone 0: save note ada's note (656)
     2 +493 ms phone 0: fall asleep (0)
     3 +5000 ms phone 0: kill (0)`,
  ],
  [
    'a note was lost when the database failed once as the app was left',
    'ada',
    `3 +0 ms phone 0: go offline (708)
     10 +0 ms phone 0: spoil a write (45)
     14 +0 ms phone 0: edit more task company task (352)
     15 +0 ms phone 0: save task company other task (610)
     16 +0 ms phone 0: begin note #16 (412)
     17 +837 ms phone 0: fall asleep (0)
     18 +5000 ms phone 0: kill (0)`,
  ],
  [
    'a new name waited behind a change that needed a silent server when the app was left',
    'ada',
    `3 +0 ms phone 0: server falls silent (615)
     4 +0 ms phone 0: assign task ada's task (681)
     18 +5000 ms phone 0: archive task ada's task (285)
     20 +0 ms phone 0: create checklist #20 (115)
     21 +0 ms phone 0: move checklist #20 in ada's task (522)
     24 +0 ms phone 0: edit checklist #20 (164)
     25 +0 ms phone 0: fall asleep (0)
     26 +5000 ms phone 0: kill (0)`,
  ],
  [
    'the queue was not sent when the first write to the database failed after the start of the app',
    'ada',
    `47 +0 ms phone 0: server slows down (738)
     49 +0 ms phone 0: spoil a write (199)
     51 +0 ms phone 0: save task company task (518)
     52 +0 ms phone 0: save project ada's project (568)
     54 +0 ms phone 0: next request lost before the server
     56 +0 ms phone 0: fall asleep (0)
     57 +5000 ms phone 0: kill (0)`,
  ],
  [
    "a choice sent an older description over one's newer one when the phone's clock was ahead",
    'bob, ada',
    `6 +0 ms phone 1: go offline (592)
     25 +0 ms phone 1: edit more project company project (10)
     40 +0 ms phone 0: save project company project (291)
     42 +0 ms phone 1: save project company project (885)
     46 +1 ms phone 1: go online (722)
     61 +100 ms phone 1: refresh (596)
     62 +0 ms phone 1: save project company project (978)`,
  ],
  [
    'the name of a new list was saved twice when the app was left during its creation',
    'ada',
    `25 +0 ms phone 0: next request answered late
     30 +0 ms phone 0: begin checklist #30 (20)
     33 +0 ms phone 0: edit checklist #30 (638)
     34 +0 ms phone 0: fall asleep (0)`,
  ],
  [
    'the title of a note was saved twice when the app was left while its text was being saved',
    'ada',
    `1 +0 ms phone 0: edit more note company note (37)
     17 +5000 ms phone 0: edit more note company note (554)
     18 +0 ms phone 0: next request never answered
     19 +2500 ms phone 0: edit note company note (471)
     20 +973 ms phone 0: fall asleep (0)`,
  ],
  [
    'the title of a new note was saved twice when the app was left during its creation',
    'ada',
    `4 +0 ms phone 0: begin note #4 in ada's project (681)
     6 +0 ms phone 0: server falls silent (56)
     9 +2550 ms phone 0: edit note #4 (213)
     10 +0 ms phone 0: fall asleep (0)`,
  ],
  [
    'an older name of a list replaced the newer one when its page was closed',
    'ada in a browser',
    `1 +0 ms phone 0: begin checklist #1 in company (486)
     3 +0 ms phone 0: edit checklist #1 (671)
     4 +0 ms phone 0: server slows down (1)
     6 +1469 ms phone 0: edit checklist #1 (964)
     7 +0 ms phone 0: reload (0)`,
  ],
  [
    'the name of a new list that had been left was lost with its page',
    'ada in a browser',
    `1 +0 ms phone 0: server falls silent (364)
     24 +0 ms phone 0: begin checklist #24 in company (121)
     25 +0 ms phone 0: edit checklist #24 (932)
     29 +0 ms phone 0: reorder checklist company checklist (126)
     31 +0 ms phone 0: reload (0)`,
  ],
  [
    'words refused at the moment in which their list was closed were not tried again',
    'ada',
    `1 +0 ms phone 0: slow down (445)
     2 +0 ms phone 0: reorder checklist ada's checklist (510)
     10 +0 ms phone 0: trash checklist ada's checklist (877)
     11 +5000 ms phone 0: save checklist ada's checklist (244)
     12 +50 ms phone 0: edit checklist ada's checklist (527)`,
  ],
  [
    'a text that somebody else had changed too was lost when its page crashed while the other items were sent',
    'ada in a browser, bob',
    `4 +0 ms phone 1: save checklist company checklist (52)
     8 +0 ms phone 0: edit more checklist company checklist (25)
     9 +0 ms phone 0: server slows down (1)
     10 +0 ms phone 0: edit more checklist company checklist (310)
     11 +1452 ms phone 0: edit more checklist company checklist (568)
     12 +940 ms phone 0: crash (0)`,
  ],
  [
    'a new project was shown twice when the app had been killed just after its answer was stored',
    'ada',
    `25 +0 ms phone 0: slow down (438)
     34 +0 ms phone 0: create checklist #34 (596)
     36 +60 ms phone 0: create project #36 (661)
     39 +109 ms phone 0: kill (986)`,
  ],
  [
    'words of a closed second window hid those of the first one, which were replaced unseen',
    'ada in a browser with a second window (phone 8)',
    `1 +0 ms phone 0: go offline (0)
     2 +0 ms phone 0: edit more note ada's note (1)
     3 +5000 ms phone 0: edit more checklist ada's checklist (0)
     4 +5000 ms phone 8: edit more note ada's note (1)
     5 +5000 ms phone 8: edit more checklist ada's checklist (0)
     6 +5000 ms phone 8: reload (0)
     7 +0 ms phone 0: reload (0)
     8 +5000 ms phone 0: edit more note ada's note (1)
     9 +5000 ms phone 0: edit more checklist ada's checklist (0)
     10 +5000 ms phone 0: go online (0)`,
  ],
  [
    'a new title replaced the refused one of a closed second window, which nobody had seen',
    'ada in a browser with a second window (phone 8), bob',
    `1 +0 ms phone 1: edit task company task (0)
     4 +0 ms phone 8: edit task company task (357)
     5 +0 ms phone 8: crash (0)
     6 +5000 ms phone 0: edit task company task (626)`,
  ],
  [
    'a text counted as made on what a closed second window had written',
    'ada, ada in a browser with a second window (phone 9)',
    `13 +0 ms phone 9: edit more task ada's task (894)
     14 +0 ms phone 9: server slows down (1)
     15 +0 ms phone 9: edit more task ada's task (154)
     16 +0 ms phone 9: edit more task ada's task (913)
     17 +2145 ms phone 9: reload (0)
     19 +0 ms phone 9: go offline (716)
     21 +1 ms phone 1: save task ada's task (640)`,
  ],
  [
    'a second window wrote on after a new sign-in, over words from before it that it no longer showed',
    'ada in a browser with a second window (phone 8)',
    `12 +0 ms phone 8: tick note company note (121)
     17 +4827 ms phone 8: save note company note (348)
     18 +0 ms phone 8: sign in (662)
     20 +5000 ms phone 8: edit more note company note (404)
     32 +501 ms phone 8: reload (0)`,
  ],
  [
    'a stroke got lost that was drawn as a long text was shortened, behind two refused saves',
    'ada in a browser',
    `1 +0 ms phone 0: paste note company note (1)
     2 +0 ms phone 0: draw note company note (1)
     3 +100 ms phone 0: server slows down (1)
     4 +1607 ms phone 0: edit more note company note (1)
     5 +510 ms phone 0: crash (0)
     6 +9000 ms phone 0: paste note company note (1)
     7 +0 ms phone 0: draw note company note (1)
     8 +5000 ms phone 0: refresh (0)`,
  ],
  [
    'an open list could be written in after it had been given up, and nothing of that was ever sent',
    'ada, bob, ada',
    `19 +0 ms phone 0: create checklist #19 in company project (750)
     31 +0 ms phone 2: begin checklist #31 in company project (20)
     32 +0 ms phone 2: fall asleep (0)
     33 +0 ms phone 2: take up (0)
     37 +100 ms phone 2: settle (478)
     39 +1000 ms phone 2: edit more checklist #31 (699)`,
  ],
  [
    'somebody who had been taken off a list at once was on it again after a crash',
    'ada in a browser',
    `1 +0 ms phone 0: next request lost before the server
     2 +0 ms phone 0: create checklist #2 (0)
     3 +1000 ms phone 0: server slows down (2)
     4 +0 ms phone 0: assign checklist #2 (1)
     5 +200 ms phone 0: put away (0)
     6 +200 ms phone 0: take up (0)
     7 +50 ms phone 0: assign checklist #2 (2)
     8 +50 ms phone 0: put away (0)
     9 +50 ms phone 0: crash (0)`,
  ],
  [
    "somebody could go on writing after they had kept their version over another's text",
    'ada, bob',
    `2 +0 ms phone 0: save task company task (418)
     3 +0 ms phone 1: next request refused for now
     6 +0 ms phone 1: save task company task (390)
     16 +100 ms phone 1: next request lost before the server
     18 +0 ms phone 1: settle (486)
     25 +1 ms phone 1: edit task company task (685)
     26 +0 ms phone 0: save task company task (753)
     27 +0 ms phone 1: edit more task company task (329)`,
  ],
  [
    "an item was lost after a crash, since the server's answer could not be stored at the first try",
    'ada in a browser',
    `3 +0 ms phone 0: spoil a write (781)
     4 +0 ms phone 0: edit task company other task (973)
     5 +100 ms phone 0: save checklist company checklist (909)
     10 +0 ms phone 0: server slows down (1)
     13 +1052 ms phone 0: reload (0)
     19 +100 ms phone 0: save checklist company checklist (779)`,
  ],
  [
    'a title from a closed second window replaced a newer one unseen, since the text beside it was newer',
    'ada in a browser with a second window (phone 8), bob',
    `8 +0 ms phone 8: edit more note company note (591)
     20 +1 ms phone 8: next request answered by a login page
     21 +0 ms phone 8: save note company note (617)
     33 +5000 ms phone 8: edit note company note (112)
     34 +0 ms phone 8: server slows down (1)
     35 +0 ms phone 0: edit note company note (441)
     37 +2450 ms phone 8: reload (0)`,
  ],
  [
    "a note was read while a save waited that covered another's text, which the next letters replaced unseen",
    'ada, bob',
    `1 +0 ms phone 0: edit more note company note (1)
     2 +5000 ms phone 0: next request answered late
     3 +0 ms phone 0: edit more note company note (1)
     4 +710 ms phone 0: put away (0)
     5 +100 ms phone 1: edit more note company note (1)
     6 +1500 ms phone 0: take up (0)
     7 +1500 ms phone 0: edit more note company note (1)`,
  ],
  [
    "an item's new text joined a save that showed another's, and replaced that without a question",
    'ada in a browser with a second window (phone 8)',
    `1 +0 ms phone 0: save checklist company checklist (486)
     24 +100 ms phone 0: save checklist company checklist (430)
     25 +0 ms phone 0: next request delivered late
     26 +0 ms phone 8: save checklist company checklist (93)
     28 +0 ms phone 8: save checklist company checklist (412)
     29 +0 ms phone 0: save checklist company checklist (386)
     31 +100 ms phone 8: save checklist company checklist (850)
     35 +63 ms phone 8: reload (0)`,
  ],
  [
    'a refused text that was too long hid the shortened one after a failed write and a restart',
    'ada',
    `5 +0 ms phone 0: paste note ada's note (472)
     8 +3948 ms phone 0: kill (0)
     14 +100 ms phone 0: server falls silent (541)
     19 +100 ms phone 0: spoil a write (347)
     20 +0 ms phone 0: paste note ada's note (282)
     23 +7286 ms phone 0: paste note ada's note (418)
     25 +5000 ms phone 0: kill (0)
     28 +0 ms phone 0: paste note ada's note (688)
     29 +40000 ms phone 0: trash note ada's note (485)`,
  ],
];

/**
 * The mapping runs once, on import, so importers share the same array and the same history
 * objects, and a change that one of them makes to a history is seen by the others. It also means
 * that an error thrown by `parseStep` for a single badly written step would make the import itself
 * fail, not just the one entry. Nothing is filtered, sorted or checked for repeated names: the
 * result has one element per entry, at the same index, and a new history only has to be added to
 * the table.
 */
export const found = FOUND.map(([name, people, steps]) => {
  // The separator is a comma with a space, so a person's description must not contain one itself,
  // or it would count as two people. Repeated names are kept on purpose of position: 'ada, ada,
  // ada' gives three users, and removing duplicates would shift the indexes that are used below.
  // 'ada in a browser with a second window (phone 8), bob' gives two users, the first of them
  // still carrying the whole description, which is needed until the browsers have been picked out.
  const users = people.split(', ');
  // `people` keeps what stands before the first space, while `browsers` holds positions in that
  // list, not names, since one name can occur twice. 'ada, ada in a browser with a second window
  // (phone 9)' becomes people ['ada', 'ada'] and browsers [1]; the words about the second window
  // are dropped here. The empty array makes `flatMap` skip a user without a browser, yet position
  // 0 is kept. Step lines arrive untrimmed, with their indentation from the second line on, and
  // `map` also passes `parseStep` the index and the array, which matters if it ever gets a second
  // parameter.
  const history: History = {
    seed: 1,
    people: users.map((user) => user.replace(/ .*/, '')),
    browsers: users.flatMap((user, i) => (user.includes(' in a browser') ? i : [])),
    steps: steps.split('\n').map(parseStep),
  };
  // The name travels beside the history and not inside it, so whoever runs the steps has to carry
  // it along to say which failure came back. It is the sentence from the table, unchanged, and
  // nothing here derives anything from it, so it can be reworded without altering the history. The
  // seed, on the other hand, is 1 for every entry, because the table has no column for it; a
  // history that needed another one would need a further field in the tuple.
  return { name, history };
});
