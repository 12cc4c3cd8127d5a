#pragma once

namespace match {

// What stands in the harness's own scenes.

void FillHarness();
void FillHarnessServer();

}
