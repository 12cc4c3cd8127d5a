#pragma once

namespace inventory {

/// Joins the inventory to the rest of the app. Once, before the first scene.
void Register();

}
