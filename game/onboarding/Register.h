#pragma once

namespace onboarding {

/// Registers the templates of the log-in screens. The program says it once, before the first scene.
void RegisterPanels();

}
