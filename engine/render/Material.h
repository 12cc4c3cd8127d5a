#pragma once

#include "engine/render/ShaderValues.h"

namespace engine {

/// How a surface looks. It is an asset that many show at once: to change one of them alone, give it a copy.
class Material : public ShaderValues {
public:
    static constexpr const char* MainColor = "_Color";
    static constexpr const char* MainTexture = "_MainTex";

    explicit Material(std::string name = "", std::string shader = "")
        : name(std::move(name)), shader(std::move(shader)) {}

    std::string name;
    std::string shader;

    Color GetColor() const { return Get<Color>(MainColor); }
    void SetColor(Color color) { Set(MainColor, color); }
    std::shared_ptr<Texture> GetTexture() const { return Get<std::shared_ptr<Texture>>(MainTexture); }
    void SetTexture(std::shared_ptr<Texture> texture) { Set(MainTexture, std::move(texture)); }

    /// How a texture lies on the surface.
    struct Tiling {
        Vec2 offset{0, 0};
        Vec2 scale{1, 1};
    };
    Tiling& TilingOf(const std::string& texture) { return tilings_[texture]; }

    std::shared_ptr<Material> Copy() const;

private:
    friend class Renderer;
    std::map<std::string, Tiling> tilings_;
    /// The renderer that made this copy for itself.
    uint64_t renderer_ = 0;
};

}
