/*
 * Frees pixels early while the texture object itself stays for its holders.
 */
#include "engine/render/Texture.h"

namespace engine {

void Destroy(const std::shared_ptr<Texture>& texture) {
    if (!texture || texture->builtIn) return;
    texture->destroyed_ = true;
    texture->pixels = {};
}

}
