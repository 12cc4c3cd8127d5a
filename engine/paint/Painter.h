#pragma once

#include <SDL2/SDL.h>
#include <SDL2/SDL_ttf.h>

#include <map>
#include <memory>

#include "engine/Engine.h"
#include "engine/math/Area.h"
#include "engine/paint/Capture.h"

namespace engine {

class Camera;
class Graphic;
class Image;
class Label;
class Renderer;
class RenderTexture;
class Sprite;
class Texture;
struct Mesh;

/// Draws what the current app shows: every camera's world, then the canvases in the order in which they take touches.
class Painter {
public:
    explicit Painter(SDL_Renderer* renderer);
    ~Painter();
    /// Pixels of the target.
    void Paint(int width, int height);

    struct Figures {
        int triangles = 0, calls = 0;
        double world = 0, canvases = 0;
    } figures;

private:
    struct Part {
        SDL_Texture* texture;
        SDL_FRect uv;
    };
    struct Face {
        SDL_FPoint p[3];
        SDL_Color color;
        float depth;
    };

    void PaintCamera(const Camera& camera);
    void AddSolids(const Camera& camera, const Mesh& mesh, const class Transform& at, Color color, uint64_t& flat);
    void AddFace(const Camera& camera, const Vec3* points, int count, Color color, bool flat);
    void AddStrip(const Camera& camera, const std::vector<Vec3>& points, float width, Color color, bool fades);
    void PaintWorldLabel(const Camera& camera, Label& label);
    void PaintCanvases();
    void PaintImage(Image& image, float alpha);
    void PaintLabel(Label& label, float alpha);

    void Quad(SDL_Texture* texture, const SDL_Vertex* corners);
    void Poly(SDL_Texture* texture, const std::vector<SDL_Vertex>& fan);
    void Flush();
    void Clip(const SDL_Rect* area);

    Part PartOf(const Sprite& sprite);
    SDL_Texture* TextureOf(const std::shared_ptr<Texture>& texture);
    SDL_Texture* Upload(const Bitmap& picture);
    Part GlyphOf(char32_t code, int size, bool bold, bool italic);
    SDL_FPoint ToTarget(Vec2 screen) const {
        return {screen.x * scale_.x, static_cast<float>(height_) - screen.y * scale_.y};
    }

    SDL_Renderer* renderer_;
    int width_ = 0, height_ = 0;
    Vec2 scale_{1, 1};

    std::vector<SDL_Vertex> batch_;
    std::vector<int> indices_;
    SDL_Texture* batchTexture_ = nullptr;
    std::vector<Face> flat_, solid_;
    struct View {
        Quat turn;
        Vec3 eye, ahead;
        Vec2 half;
    } view_{};
    Vec3 See(Vec3 world) const {
        Vec3 seen = view_.turn * (world - view_.eye);
        return {Vec2(seen) / (view_.half * seen.z) * 0.5f + 0.5f, seen.z};
    }

    struct Upload_ {
        std::weak_ptr<Texture> of;
        const Pixel* data;
        SDL_Texture* texture;
    };
    std::map<const Texture*, Upload_> textures_;
    std::map<std::string, std::shared_ptr<Texture>> standIns_;
    std::map<const RenderTexture*, SDL_Texture*> targets_;
    std::map<std::string, std::string> symbols_;
    TTF_Font* emoji_ = nullptr;
    std::map<int, TTF_Font*> fonts_;
    std::map<std::tuple<char32_t, int, bool, bool>, SDL_FRect> glyphs_;
    SDL_Texture* sheet_ = nullptr;
    int sheetX_ = 0, sheetY_ = 0, sheetRow_ = 0;
};

}
