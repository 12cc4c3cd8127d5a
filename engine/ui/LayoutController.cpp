/*
 * Makes a newly enabled controller start afresh and joins it to `Layouts`.
 */
#include "engine/ui/LayoutController.h"

#include "engine/ui/Layouts.h"

namespace engine {

void LayoutController::OnEnabled() {
    Forget();
    Layouts::Current->Join(*this);
}

}
