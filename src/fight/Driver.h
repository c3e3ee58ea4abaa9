#pragma once

// Fights the sample boss battle to its end. The result and the statistics go to the console, the log to the
// files "a.txt" and "1.txt" in the working folder.
void runSampleBattle();
