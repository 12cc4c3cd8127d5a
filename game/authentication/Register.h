#pragma once

namespace authentication {

/// Ties the tokens to the server calls. The program says it once, before the first scene.
void Register();

}
