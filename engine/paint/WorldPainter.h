#pragma once

#include "engine/paint/LabelPainter.h"
#include "engine/paint/SolidShape.h"
#include "engine/paint/View.h"

namespace engine {

class Renderer;
class SpriteRenderer;
struct Speck;

/// Paints what one camera sees: flat things from the lowest up, then all others from back to front by their middles,
/// then the texts that stand in the world. There is no depth buffer, so long bodies must come in pieces.
class WorldPainter {
public:
    WorldPainter(Brush& brush, Pictures& pictures, LabelPainter& labels)
        : brush_(brush), pictures_(pictures), labels_(labels) {}

    void Paint(const Camera& camera);

private:
    /// What is painted earlier is less.
    struct Turn {
        bool standing;
        float order;
        auto operator<=>(const Turn&) const = default;
    };
    struct Face {
        Turn turn;
        SDL_Texture* picture;
        size_t firstCorner, corners;
    };
    enum class Side { Both, Clockwise, CounterClockwise };

    void Add(Component& component);
    void Add(const Renderer& renderer);
    /// With a bone, only the solids that it carries.
    void AddMesh(const Mesh& mesh, const Renderer& renderer, const Transform& place, std::optional<size_t> bone = {});
    void AddSolid(const Solid& solid, const glm::mat3& axes, Vec3 origin, Color color);
    void AddStrip(const std::vector<Vec3>& points, float width, Color color, bool tapers);
    /// A disc that faces the camera, shaded from one colour at its top to another.
    void AddDot(Vec3 seen, float width, Pixel top, Pixel bottom);
    void AddSpeck(const Speck& speck);
    void AddSprite(const SpriteRenderer& renderer);
    /// Takes `polygon_` as the camera sees it.
    void AddPolygon(Turn turn, Side side = Side::Both, SDL_Texture* picture = nullptr);
    void PaintText(Label& label);
    const SolidShape& ShapeOf(const Solid& solid, float pixels);

    Brush& brush_;
    Pictures& pictures_;
    LabelPainter& labels_;
    std::map<std::tuple<Solid::Kind, bool, int, float>, SolidShape> shapes_;

    // Of the picture that is being painted; members so that their memory is used again.
    std::optional<View> view_;
    std::vector<Face> faces_;
    std::vector<Corner> corners_, points_, polygon_;
    std::vector<Label*> texts_;
};

}
