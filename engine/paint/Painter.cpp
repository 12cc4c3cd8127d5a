#include "engine/paint/Painter.h"

#include <algorithm>
#include <chrono>

#include "engine/animation/ParticleSystem.h"
#include "engine/app/Clock.h"
#include "engine/data/Json.h"
#include "engine/data/JsonType.h"
#include "engine/device/Device.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/World.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/IMeshEffect.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Outline.h"
#include "engine/ui/RawImage.h"

namespace engine {

namespace {

constexpr const char* fontFile = "/usr/share/fonts/truetype/inconsolata/Inconsolata.otf";
constexpr int sheetSize = 2048;
constexpr float descent = 0.25f, lineHeight = 1.2f; // as Label lays its lines out

SDL_Color ToSdl(Pixel p, float alpha = 1) { return {p.r, p.g, p.b, static_cast<uint8_t>(p.a * alpha)}; }
Color Times(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
Color Shade(Color c, float light) { return {c.r * light, c.g * light, c.b * light, c.a}; }

/// A white disc on transparent ground: the middle of round corners.
Bitmap Disc(int size) {
    Bitmap disc(size, size);
    float r = static_cast<float>(size) / 2;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            float d = r - glm::length(Vec2(x + 0.5f - r, y + 0.5f - r));
            disc.At(x, y) = {255, 255, 255, static_cast<uint8_t>(255 * Clamp01(d + 0.5f))};
        }
    return disc;
}

double Now() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}

Painter::Painter(SDL_Renderer* renderer) : renderer_(renderer) {
    TTF_Init();
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
}

Painter::~Painter() {
    for (auto& [size, font] : fonts_) TTF_CloseFont(font);
    if (emoji_) TTF_CloseFont(emoji_);
    TTF_Quit();
}

void Painter::Paint(int width, int height) {
    figures = {};
    for (auto& camera : Camera::All()) {
        if (!camera->target) continue;
        SDL_Texture*& target = targets_[camera->target.get()];
        width_ = camera->target->Width(), height_ = camera->target->Height();
        if (!target)
            target = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width_, height_);
        SDL_SetTextureBlendMode(target, SDL_BLENDMODE_BLEND);
        SDL_SetRenderTarget(renderer_, target);
        scale_ = Vec2(1);
        Pixel back = ToPixel(camera->background);
        SDL_SetRenderDrawColor(renderer_, back.r, back.g, back.b, back.a);
        SDL_RenderClear(renderer_);
        PaintCamera(*camera);
        Flush();
        SDL_SetRenderTarget(renderer_, nullptr);
    }
    width_ = width, height_ = height;
    scale_ = Vec2(width, height) / Screen::Current->Size();
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    double start = Now();
    for (auto& camera : Camera::All()) {
        if (camera->target) continue;
        Pixel back = ToPixel(camera->background);
        SDL_SetRenderDrawColor(renderer_, back.r, back.g, back.b, back.a);
        if (camera->isMain) SDL_RenderClear(renderer_);
        PaintCamera(*camera);
    }
    Flush();
    double middle = Now();
    PaintCanvases();
    Flush();
    figures.world = middle - start;
    figures.canvases = Now() - middle;
}

// The world.

/// Painted from back to front by the faces' middles; flat things on the ground come first.
void Painter::PaintCamera(const Camera& camera) {
    flat_.clear(), solid_.clear();
    float high = std::tan(camera.fieldOfView * 0.5f * DegreesToRadians);
    view_ = {glm::inverse(camera.Place().Rotation()),
             camera.Place().Position(),
             camera.Place().Forward(),
             {high * camera.Aspect(), high}};
    std::vector<Ref<Label>> labels;
    uint64_t order = 0;
    auto visit = [&](const SceneObject& object) {
        if (!(camera.cullingMask >> object.layer & 1)) return false;
        object.Each<Component>([&](Component& component) {
            if (!component.Enabled()) return;
            if (auto* label = dynamic_cast<Label*>(&component); label && !label->GetCanvas()) labels.push_back(label);
            if (auto* paper = dynamic_cast<ParticleSystem*>(&component); paper && paper->Alive(false)) {
                // A handful of small squares that fly up and fall; each has its own way, the same at every look.
                double now = Time().GameTime();
                for (int i = 0; i < 24; ++i) {
                    float a = i * 2.39996f, age = std::fmod(static_cast<float>(now) + i * 0.37f, paper->lifetime);
                    Vec3 at = object.transform.Position() +
                              Vec3(std::cos(a) * age, 4 * age - 1.6f * age * age, std::sin(a) * age);
                    float s = 0.08f;
                    Vec3 p[4] = {at + Vec3(-s, -s, 0), at + Vec3(-s, s, 0), at + Vec3(s, s, 0), at + Vec3(s, -s, 0)};
                    AddFace(camera, p, 4, paper->startColor, false);
                }
            }
            auto* renderer = dynamic_cast<Renderer*>(&component);
            if (!renderer) return;
            Color color = renderer->materials.empty() || !renderer->materials[0]
                              ? Color()
                              : renderer->materials[0]->Get<Color>(Material::MainColor, {0.8f, 0.8f, 0.8f, 1});
            color.a *= renderer->materials.empty() || !renderer->materials[0]
                           ? 1
                           : renderer->materials[0]->Get<float>("_Opacity", 1);
            if (auto* mesh = dynamic_cast<MeshRenderer*>(renderer); mesh && mesh->mesh)
                AddSolids(camera, *mesh->mesh, object.transform, color, order);
            if (auto* skin = dynamic_cast<SkinnedMeshRenderer*>(renderer); skin && skin->mesh)
                for (auto& bone : skin->bones)
                    if (bone) AddSolids(camera, *skin->mesh, bone->transform, color, order);
            if (auto* trail = dynamic_cast<TrailRenderer*>(renderer)) {
                std::vector<Vec3> points;
                for (auto& point : trail->Points()) points.push_back(point.position);
                AddStrip(camera, points, 0.12f, color, true);
            }
            if (auto* line = dynamic_cast<LineRenderer*>(renderer); line && !object.transform.GetRect())
                AddStrip(camera, line->points, 0.08f, color, false);
        });
        return false;
    };
    for (auto& root : detail::SceneRoots())
        if (root->ActiveSelf()) root->Visit(false, visit);

    std::stable_sort(flat_.begin(), flat_.end(), [](const Face& a, const Face& b) { return a.depth < b.depth; });
    std::stable_sort(solid_.begin(), solid_.end(), [](const Face& a, const Face& b) { return a.depth > b.depth; });
    Flush();
    bool blends = true;
    for (auto* faces : {&flat_, &solid_})
        for (const Face& face : *faces) {
            SDL_Vertex v[3];
            for (int i = 0; i < 3; ++i) v[i] = {face.p[i], face.color, {0, 0}};
            // The software renderer is several times faster with what it need not blend.
            if (blends != face.color.a < 255) {
                Flush();
                blends = face.color.a < 255;
                SDL_SetRenderDrawBlendMode(renderer_, blends ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
            }
            int first = static_cast<int>(batch_.size());
            batch_.insert(batch_.end(), v, v + 3);
            for (int i = 0; i < 3; ++i) indices_.push_back(first + i);
        }
    Flush();
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    for (auto& label : labels) PaintWorldLabel(camera, *label);
}

void Painter::AddSolids(const Camera& camera, const Mesh& mesh, const Transform& at, Color color, uint64_t&) {
    // The light comes along with the camera, so that no side that is seen lies in the dark.
    Vec3 eye = view_.eye, sun = glm::normalize(Vec3(0.3f, 1, 0) - view_.ahead);
    for (const Solid& solid : mesh.solids) {
        Vec3 heart = at.ToWorld(solid.center);
        if (glm::dot(heart - eye, view_.ahead) < -glm::length(solid.size)) continue;
        Color own = solid.color.value_or(color);
        Vec3 h = solid.size * 0.5f;
        auto face = [&](std::initializer_list<Vec3> local) {
            Vec3 p[8];
            int n = 0;
            for (Vec3 point : local) p[n++] = at.ToWorld(solid.center + point);
            Vec3 normal = n == 4 ? glm::cross(p[2] - p[0], p[3] - p[1]) : glm::cross(p[1] - p[0], p[2] - p[0]);
            if (float l = glm::length(normal); l > 0) normal /= l;
            if (glm::dot(normal, p[0] - heart) < 0) normal = -normal;
            if (solid.size.y > 0 && glm::dot(normal, eye - p[0]) <= 0) return;
            float light = solid.size.y > 0 ? 0.62f + 0.38f * std::max(-0.3f, glm::dot(normal, sun)) : 1;
            AddFace(camera, p, n, Shade(own, light), solid.size.y <= 0);
        };
        if (solid.kind == Solid::Kind::Box) {
            face({{-h.x, h.y, -h.z}, {-h.x, h.y, h.z}, {h.x, h.y, h.z}, {h.x, h.y, -h.z}});
            if (solid.size.y <= 0) continue;
            face({{-h.x, -h.y, -h.z}, {-h.x, h.y, -h.z}, {h.x, h.y, -h.z}, {h.x, -h.y, -h.z}});
            face({{-h.x, -h.y, h.z}, {-h.x, h.y, h.z}, {h.x, h.y, h.z}, {h.x, -h.y, h.z}});
            face({{-h.x, -h.y, -h.z}, {-h.x, h.y, -h.z}, {-h.x, h.y, h.z}, {-h.x, -h.y, h.z}});
            face({{h.x, -h.y, -h.z}, {h.x, h.y, -h.z}, {h.x, h.y, h.z}, {h.x, -h.y, h.z}});
            continue;
        }
        // Round bodies: rings from the bottom to the top.
        int around = solid.size.y <= 0 ? 12 : 10, rings = solid.kind == Solid::Kind::Ball && solid.size.y > 0 ? 6 : 1;
        auto point = [&](int ring, int i) {
            float a = 2 * Pi * static_cast<float>(i) / static_cast<float>(around),
                  t = static_cast<float>(ring) / static_cast<float>(rings);
            float r = 1, y = -1 + 2 * t;
            if (rings > 1) r = std::sin(t * Pi), y = -std::cos(t * Pi);
            if (solid.kind == Solid::Kind::Cone) r = 1 - t;
            return Vec3(std::cos(a) * r, y, std::sin(a) * r) * h;
        };
        if (solid.size.y <= 0) {
            for (int i = 1; i + 1 < around; ++i) face({point(0, 0), point(0, i), point(0, i + 1)});
            continue;
        }
        for (int ring = 0; ring < rings; ++ring)
            for (int i = 0; i < around; ++i)
                face({point(ring, i), point(ring + 1, i), point(ring + 1, i + 1), point(ring, i + 1)});
        if (rings == 1 && solid.kind == Solid::Kind::Tube)
            for (int i = 1; i + 1 < around; ++i) face({point(1, 0), point(1, i), point(1, i + 1)});
    }
}

/// Cut at the near plane, so that the ground below the camera stays.
void Painter::AddFace(const Camera& camera, const Vec3* points, int count, Color color, bool flat) {
    Vec3 eye = view_.eye, ahead = view_.ahead;
    Vec3 cut[12];
    int n = 0;
    for (int i = 0; i < count; ++i) {
        Vec3 a = points[i], b = points[(i + 1) % count];
        float da = glm::dot(a - eye, ahead) - camera.nearPlane, db = glm::dot(b - eye, ahead) - camera.nearPlane;
        if (da >= 0) cut[n++] = a;
        if ((da >= 0) != (db >= 0)) cut[n++] = a + (b - a) * (da / (da - db));
    }
    if (n < 3) return;
    float depth = 0, height = points[0].y;
    SDL_FPoint p[12];
    Vec2 view(width_, height_);
    bool left = true, right = true, above = true, below = true;
    for (int i = 0; i < n; ++i) {
        Vec3 seen = See(cut[i]);
        depth += seen.z / static_cast<float>(n);
        p[i] = {seen.x * view.x, (1 - seen.y) * view.y};
        left &= p[i].x<0, right &= p[i].x> view.x, above &= p[i].y<0, below &= p[i].y> view.y;
    }
    if (left || right || above || below) return;
    SDL_Color paint = ToSdl(ToPixel(color));
    for (int i = 1; i + 1 < n; ++i)
        (flat ? flat_ : solid_).push_back({{p[0], p[i], p[i + 1]}, paint, flat ? height : depth});
}

void Painter::AddStrip(const Camera& camera, const std::vector<Vec3>& points, float width, Color color, bool fades) {
    Vec3 eye = camera.Place().Position();
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        Vec3 a = points[i], b = points[i + 1], side = glm::cross(b - a, eye - a);
        if (glm::length(side) == 0) continue;
        auto part = [&](size_t at) {
            return fades ? static_cast<float>(at + 1) / static_cast<float>(points.size()) : 1;
        };
        side = glm::normalize(side) * width * 0.5f;
        Vec3 p[4] = {a - side * part(i), a + side * part(i), b + side * part(i + 1), b - side * part(i + 1)};
        AddFace(camera, p, 4, {color.r, color.g, color.b, color.a * part(i) * (fades ? 0.7f : 1)}, false);
    }
}

/// Texts in the world always face the player.
void Painter::PaintWorldLabel(const Camera& camera, Label& label) {
    float alpha = GroupState::Of(label.Owner()).alpha;
    if (label.text.empty() || alpha <= 0) return;
    Vec3 at = camera.WorldToViewport(label.Place().Position());
    if (at.z < camera.nearPlane) return;
    Vec3 above = camera.WorldToViewport(label.Place().Position() + camera.Place().Up());
    float unit = (above.y - at.y) * static_cast<float>(height_) * label.Place().Scale().y;
    float px = (label.fontSize) * unit;
    if (px < 4) return;
    for (auto& glyph : label.Glyphs()) {
        if (!glyph.visible) continue;
        Part part =
            GlyphOf(glyph.character, static_cast<int>(std::min(px, 200.0f)), glyph.style.bold, glyph.style.italic);
        if (!part.texture) continue;
        Vec2 corner = Vec2(glyph.corners[0]) * unit, size = Vec2(glyph.corners[2] - glyph.corners[0]) * unit;
        float x = at.x * static_cast<float>(width_) + corner.x, y = (1 - at.y) * static_cast<float>(height_) - corner.y;
        SDL_Color c = ToSdl(glyph.colors[0], alpha);
        float h = part.uv.h * sheetSize,
              top = y - size.y * descent / lineHeight -
                    static_cast<float>(TTF_FontAscent(fonts_[static_cast<int>(std::min(px, 200.0f))]));
        SDL_Vertex v[4] = {{{x, top + h}, c, {part.uv.x, part.uv.y + part.uv.h}},
                           {{x, top}, c, {part.uv.x, part.uv.y}},
                           {{x + part.uv.w * sheetSize, top}, c, {part.uv.x + part.uv.w, part.uv.y}},
                           {{x + part.uv.w * sheetSize, top + h}, c, {part.uv.x + part.uv.w, part.uv.y + part.uv.h}}};
        Quad(part.texture, v);
    }
}

// Canvases.

void Painter::PaintCanvases() {
    struct Item {
        Ref<Graphic> graphic;
        bool overlay;
        int order;
    };
    std::vector<Item> items;
    auto visit = [&](const SceneObject& object) {
        if (auto graphic = object.Get<Graphic>(); graphic && graphic->Enabled())
            if (auto canvas = graphic->GetCanvas(); canvas && canvas->Enabled())
                items.push_back({graphic, canvas->RootCanvas()->mode == Canvas::Mode::Overlay,
                                 canvas->SortingCanvas()->sortingOrder});
        return false;
    };
    for (auto& root : detail::SceneRoots())
        if (root->ActiveSelf()) root->Visit(false, visit);
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        return std::tie(a.overlay, a.order) < std::tie(b.overlay, b.order);
    });

    SDL_Rect clip{-1, 0, 0, 0};
    for (Item& item : items) {
        float alpha = GroupState::Of(item.graphic->Owner()).alpha;
        if (alpha <= 0 || item.graphic->color.a <= 0) continue;
        if (auto mask = item.graphic->Get<Mask>(); mask && mask->Enabled() && !mask->showImage) continue;
        SDL_Rect now{0, 0, width_, height_};
        for (const SceneObject* above = item.graphic->Owner().ParentObject(); above; above = above->ParentObject()) {
            auto mask = above->Get<Mask>();
            if (!mask || !mask->Enabled()) continue;
            auto corners = mask->GetRect().WorldCorners();
            SDL_FPoint a = ToTarget(Vec2(corners[1])), b = ToTarget(Vec2(corners[3]));
            SDL_Rect inside{static_cast<int>(std::floor(a.x)), static_cast<int>(std::floor(a.y)),
                            static_cast<int>(std::ceil(b.x - a.x)), static_cast<int>(std::ceil(b.y - a.y))};
            if (!SDL_IntersectRect(&now, &inside, &now)) {
                now.w = 0;
                break;
            }
        }
        if (now.w <= 0 || now.h <= 0) continue;
        if (!SDL_RectEquals(&now, &clip)) Clip(&now), clip = now;
        if (auto label = item.graphic.As<Label>())
            PaintLabel(*label, alpha);
        else if (auto image = item.graphic.As<Image>())
            PaintImage(*image, alpha);
        else if (auto raw = item.graphic.As<RawImage>()) {
            SDL_Texture* texture = nullptr;
            if (auto target = std::dynamic_pointer_cast<RenderTexture>(raw->texture))
                texture = targets_[target.get()];
            else if (raw->texture)
                texture = TextureOf(raw->texture);
            auto mesh = raw->Mesh();
            const Area& uv = raw->uv;
            Vec2 t[4] = {{uv.x, 1 - uv.y},
                         {uv.x, 1 - uv.y - uv.height},
                         {uv.x + uv.width, 1 - uv.y - uv.height},
                         {uv.x + uv.width, 1 - uv.y}};
            SDL_Vertex v[4];
            for (size_t i = 0; i < 4; ++i)
                v[i] = {ToTarget(Vec2(raw->Place().ToWorld(Vec3(mesh[i].position, 0)))),
                        ToSdl(mesh[i].color, alpha),
                        {t[i].x, t[i].y}};
            Quad(texture, v);
        }
    }
    Clip(nullptr);
    // Lines on a canvas go through points of the screen.
    for (auto& line : FindAll<LineRenderer>()) {
        if (!line->Enabled() || !line->Owner().GetInParents<Canvas>()) continue;
        auto look = line->materials.empty() ? nullptr : line->materials[0];
        Color color = look ? look->Get<Color>(Material::MainColor, {}) : Color();
        color.a *= look ? look->Get<float>("_Opacity", 1) : 1;
        for (size_t i = 0; i + 1 < line->points.size(); ++i) {
            Vec2 a = line->points[i], b = line->points[i + 1], way = b - a;
            if (glm::length(way) == 0) continue;
            Vec2 side = glm::normalize(Vec2(-way.y, way.x)) * 9.0f;
            SDL_Color c = ToSdl(ToPixel(color)), none = c;
            none.a = i == 0 ? 0 : c.a;
            SDL_Vertex v[4] = {{ToTarget(a - side * 0.3f), none, {}},
                               {ToTarget(a + side * 0.3f), none, {}},
                               {ToTarget(b + side), c, {}},
                               {ToTarget(b - side), c, {}}};
            Quad(nullptr, v);
        }
    }
}

void Painter::PaintImage(Image& image, float alpha) {
    auto mesh = image.Mesh();
    if (mesh.size() < 4) return;
    Color tint = image.color;
    if (auto control = image.GetRect().Owner().GetInParents<Control>();
        control && control->targetGraphic == Ref<Graphic>(&image)) {
        tint = control->StateColor();
        for (auto& corner : mesh)
            corner.color = ToPixel(Times(tint, {corner.color.r / 255.0f, corner.color.g / 255.0f,
                                                corner.color.b / 255.0f, corner.color.a / 255.0f}));
    }
    Vec2 min = mesh[0].position, max = mesh[2].position;
    if (image.sprite && image.preserveAspect && image.sprite->size.x > 0 && image.sprite->size.y > 0) {
        Vec2 size = max - min, middle = (min + max) * 0.5f;
        float fit = std::min(size.x / image.sprite->size.x, size.y / image.sprite->size.y);
        min = middle - image.sprite->size * fit * 0.5f, max = middle + image.sprite->size * fit * 0.5f;
    }
    Part part = image.sprite ? PartOf(*image.sprite) : Part{};
    Transform& place = image.Place();
    // A point of the unit square, y up, coloured between the corners.
    auto at = [&](Vec2 unit, Vec2 uv, Vec2 shift = {0, 0}, std::optional<Color> flat = {}) {
        auto mix = [&](auto channel) {
            float left = Lerp(channel(mesh[0].color), channel(mesh[1].color), unit.y),
                  right = Lerp(channel(mesh[3].color), channel(mesh[2].color), unit.y);
            return static_cast<uint8_t>(Lerp(left, right, unit.x));
        };
        SDL_Color color{mix([](Pixel p) { return float(p.r); }), mix([](Pixel p) { return float(p.g); }),
                        mix([](Pixel p) { return float(p.b); }), mix([](Pixel p) { return float(p.a); })};
        if (flat) color = ToSdl(ToPixel(*flat), static_cast<float>(color.a) / 255);
        color.a = static_cast<uint8_t>(color.a * alpha);
        return SDL_Vertex{ToTarget(Vec2(place.ToWorld(Vec3(min + (max - min) * unit + shift, 0)))),
                          color,
                          {part.uv.x + uv.x * part.uv.w, part.uv.y + (1 - uv.y) * part.uv.h}};
    };
    auto draw = [&](Vec2 shift, std::optional<Color> flat) {
        auto quad = [&](Vec2 a, Vec2 b, Vec2 ta, Vec2 tb) {
            SDL_Vertex v[4] = {at(a, ta, shift, flat), at({a.x, b.y}, {ta.x, tb.y}, shift, flat),
                               at(b, tb, shift, flat), at({b.x, a.y}, {tb.x, ta.y}, shift, flat)};
            Quad(part.texture, v);
        };
        float border = image.sprite ? image.sprite->border : 0;
        if (image.type == Image::Type::Sliced && border > 0) {
            Vec2 size = max - min, edge = glm::min(Vec2(border / image.pixelsPerUnitMultiplier), size * 0.5f) / size,
                 tex = Vec2(border) / image.sprite->size;
            float x[4] = {0, edge.x, 1 - edge.x, 1}, y[4] = {0, edge.y, 1 - edge.y, 1}, u[4] = {0, tex.x, 1 - tex.x, 1},
                  w[4] = {0, tex.y, 1 - tex.y, 1};
            for (int i = 0; i < 3; ++i)
                for (int j = 0; j < 3; ++j)
                    if (x[i + 1] > x[i] && y[j + 1] > y[j])
                        quad({x[i], y[j]}, {x[i + 1], y[j + 1]}, {u[i], w[j]}, {u[i + 1], w[j + 1]});
        } else if (image.type == Image::Type::Filled && image.fillAmount < 1) {
            float part_ = image.fillAmount;
            if (part_ <= 0) return;
            if (image.fillMethod == Image::FillMethod::Horizontal) return quad({0, 0}, {part_, 1}, {0, 0}, {part_, 1});
            if (image.fillMethod == Image::FillMethod::Vertical) return quad({0, 0}, {1, part_}, {0, 0}, {1, part_});
            // Clockwise from the top.
            std::vector<SDL_Vertex> fan{at({0.5f, 0.5f}, {0.5f, 0.5f}, shift, flat)};
            int steps = std::max(2, static_cast<int>(part_ * 32));
            for (int i = 0; i <= steps; ++i) {
                float a = part_ * 2 * Pi * static_cast<float>(i) / static_cast<float>(steps);
                Vec2 d{std::sin(a), std::cos(a)};
                Vec2 edge = Vec2(0.5f) + d * (0.5f / std::max(std::abs(d.x), std::abs(d.y)));
                fan.push_back(at(edge, edge, shift, flat));
            }
            Poly(part.texture, fan);
        } else {
            quad({0, 0}, {1, 1}, {0, 0}, {1, 1});
        }
    };
    image.Owner().Each<Shadow>([&](Shadow& shadow) {
        if (!shadow.Enabled()) return;
        Vec2 d = shadow.distance;
        if (dynamic_cast<Outline*>(&shadow))
            for (Vec2 way : {d, -d, Vec2(d.x, -d.y), Vec2(-d.x, d.y)}) draw(way, shadow.color);
        else
            draw(d, shadow.color);
    });
    draw({0, 0}, {});
}

void Painter::PaintLabel(Label& label, float alpha) {
    Transform& place = label.Place();
    float unit = label.GetCanvas()->ScaleFactor() * scale_.y;
    auto draw = [&](Vec2 shift, std::optional<Color> flat) {
        for (auto& glyph : label.Glyphs()) {
            if (!glyph.visible) continue;
            Vec3 up = glyph.corners[1] - glyph.corners[0], across = glyph.corners[3] - glyph.corners[0];
            float cell = glm::length(up), px = cell / lineHeight * unit;
            SDL_Color color =
                flat ? ToSdl(ToPixel(*flat), alpha * glyph.colors[0].a / 255) : ToSdl(glyph.colors[0], alpha);
            auto point = [&](float x, float y) {
                return ToTarget(Vec2(place.ToWorld(glyph.corners[0] + across * x + up * y + Vec3(shift, 0))));
            };
            if (glyph.character == RichText::Picture) {
                Part part = PartOf(Sprite(glyph.sprite));
                SDL_FRect uv = part.uv;
                color.r = color.g = color.b = 255;
                SDL_Vertex v[4] = {{point(0, 0.1f), color, {uv.x, uv.y + uv.h}},
                                   {point(0, 0.93f), color, {uv.x, uv.y}},
                                   {point(1, 0.93f), color, {uv.x + uv.w, uv.y}},
                                   {point(1, 0.1f), color, {uv.x + uv.w, uv.y + uv.h}}};
                Quad(part.texture, v);
                continue;
            }
            int size = std::clamp(static_cast<int>(px + 0.5f), 6, 200);
            Part part = GlyphOf(glyph.character, size, glyph.style.bold, glyph.style.italic);
            if (!part.texture) continue;
            float pen = static_cast<float>(size), ascent = static_cast<float>(TTF_FontAscent(fonts_[size])) / pen;
            float wide = part.uv.w * sheetSize / pen / 0.5f, high = part.uv.h * sheetSize / pen;
            float top = (descent + ascent) / lineHeight, bottom = top - high / lineHeight;
            SDL_FRect uv = part.uv;
            SDL_Vertex v[4] = {{point(0, bottom), color, {uv.x, uv.y + uv.h}},
                               {point(0, top), color, {uv.x, uv.y}},
                               {point(wide, top), color, {uv.x + uv.w, uv.y}},
                               {point(wide, bottom), color, {uv.x + uv.w, uv.y + uv.h}}};
            if (v[0].position.x == v[1].position.x) { // upright: on whole pixels it is sharp
                float dx = std::round(v[1].position.x) - v[1].position.x,
                      dy = std::round(v[1].position.y) - v[1].position.y;
                for (auto& corner : v) corner.position.x += dx, corner.position.y += dy;
            }
            if (!flat)
                for (size_t i = 0; i < 4; ++i) v[i].color = ToSdl(glyph.colors[i], alpha);
            Quad(part.texture, v);
        }
    };
    label.Owner().Each<Shadow>([&](Shadow& shadow) {
        if (!shadow.Enabled()) return;
        Vec2 d = shadow.distance;
        if (dynamic_cast<Outline*>(&shadow))
            for (Vec2 way : {d, -d, Vec2(d.x, -d.y), Vec2(-d.x, d.y)}) draw(way, shadow.color);
        else
            draw(d, shadow.color);
    });
    draw({0, 0}, {});
    // The caret of the field that has the focus.
    auto field = Control::Selected().As<InputField>();
    if (field && field->label == Ref<Label>(&label) && std::fmod(Time().GameTime(), 1.0) < 0.6) {
        auto& glyphs = label.Glyphs();
        size_t caret = static_cast<size_t>(field->Caret());
        Vec3 a = glyphs.empty()          ? Vec3(label.GetRect().Min(), 0)
                 : caret < glyphs.size() ? glyphs[caret].corners[0]
                                         : glyphs.back().corners[3];
        float high = label.fontSize * lineHeight;
        SDL_Color c = ToSdl(ToPixel(label.color));
        auto p = [&](float x, float y) { return ToTarget(Vec2(place.ToWorld(a + Vec3(x, y, 0)))); };
        SDL_Vertex v[4] = {{p(0, 0), c, {}}, {p(0, high), c, {}}, {p(3, high), c, {}}, {p(3, 0), c, {}}};
        Quad(nullptr, v);
    }
}

// What goes to SDL.

void Painter::Quad(SDL_Texture* texture, const SDL_Vertex* corners) {
    if (texture != batchTexture_) Flush(), batchTexture_ = texture;
    int first = static_cast<int>(batch_.size());
    batch_.insert(batch_.end(), corners, corners + 4);
    for (int i : {0, 1, 2, 0, 2, 3}) indices_.push_back(first + i);
}

void Painter::Poly(SDL_Texture* texture, const std::vector<SDL_Vertex>& fan) {
    if (texture != batchTexture_) Flush(), batchTexture_ = texture;
    int first = static_cast<int>(batch_.size());
    batch_.insert(batch_.end(), fan.begin(), fan.end());
    for (int i = 1; i + 1 < static_cast<int>(fan.size()); ++i)
        for (int j : {0, i, i + 1}) indices_.push_back(first + j);
}

void Painter::Flush() {
    if (!batch_.empty()) {
        SDL_RenderGeometry(renderer_, batchTexture_, batch_.data(), static_cast<int>(batch_.size()), indices_.data(),
                           static_cast<int>(indices_.size()));
        figures.triangles += static_cast<int>(indices_.size() / 3);
        ++figures.calls;
    }
    batch_.clear(), indices_.clear();
    batchTexture_ = nullptr;
}

void Painter::Clip(const SDL_Rect* area) {
    Flush();
    SDL_RenderSetClipRect(renderer_, area);
}

// Pictures.

SDL_Texture* Painter::Upload(const Bitmap& picture) {
    if (picture.Area() == 0) return nullptr;
    SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                             picture.Width(), picture.Height());
    SDL_UpdateTexture(texture, nullptr, picture.Data(), picture.Width() * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

SDL_Texture* Painter::TextureOf(const std::shared_ptr<Texture>& texture) {
    auto& known = textures_[texture.get()];
    if (known.of.lock() == texture && known.data == texture->pixels.Data()) return known.texture;
    if (known.texture) SDL_DestroyTexture(known.texture);
    known = {texture, texture->pixels.Data(), Upload(texture->pixels)};
    return known.texture;
}

/// A sprite without pixels is a disc in a colour of its own.
Painter::Part Painter::PartOf(const Sprite& sprite) {
    if (sprite.texture) return {TextureOf(sprite.texture), {0, 0, 1, 1}};
    auto& standIn = standIns_[sprite.name];
    if (!standIn && symbols_.empty())
        if (auto table = Packaged().ReadText("pictures.json"))
            symbols_ = FromJson<std::map<std::string, std::string>>(*table);
    if (auto symbol = symbols_.find(sprite.name); !standIn && symbol != symbols_.end() && !symbol->second.empty()) {
        if (!emoji_) emoji_ = TTF_OpenFont("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", 109);
        if (SDL_Surface* drawn =
                emoji_ ? TTF_RenderUTF8_Blended(emoji_, symbol->second.c_str(), {255, 255, 255, 255}) : nullptr) {
            SDL_Surface* pixels = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
            Bitmap picture(pixels->w, pixels->w);
            for (int y = 0; y < std::min(pixels->h, pixels->w); ++y)
                std::memcpy(&picture.At(0, y + (pixels->w - pixels->h) / 2),
                            static_cast<uint8_t*>(pixels->pixels) + y * pixels->pitch,
                            static_cast<size_t>(pixels->w) * 4);
            SDL_FreeSurface(drawn), SDL_FreeSurface(pixels);
            standIn = std::make_shared<Texture>(std::move(picture), sprite.name);
        }
    }
    if (!standIn) {
        uint32_t hash = 2166136261u;
        for (char c : sprite.name) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
        float hue = static_cast<float>(hash % 360) / 60;
        auto channel = [&](float shift) {
            return 0.35f + 0.6f * Clamp01(std::abs(std::fmod(hue + shift, 6.0f) - 3) - 1);
        };
        Bitmap disc = Disc(256);
        Pixel tint = ToPixel({channel(0), channel(4), channel(2), 1});
        for (size_t i = 0; i < disc.Area(); ++i) disc.Data()[i] = {tint.r, tint.g, tint.b, disc.Data()[i].a};
        standIn = std::make_shared<Texture>(std::move(disc), sprite.name);
    }
    return {TextureOf(standIn), {0, 0, 1, 1}};
}

/// All sizes share one sheet; when that is full it begins anew.
Painter::Part Painter::GlyphOf(char32_t code, int size, bool bold, bool italic) {
    TTF_Font*& font = fonts_[size];
    if (!font) font = TTF_OpenFont(fontFile, size);
    if (!font) return {};
    auto key = std::tuple(code, size, bold, italic);
    if (auto known = glyphs_.find(key); known != glyphs_.end())
        return {known->second.w > 0 ? sheet_ : nullptr, known->second};
    TTF_SetFontStyle(font, (bold ? TTF_STYLE_BOLD : 0) | (italic ? TTF_STYLE_ITALIC : 0));
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255});
    if (!drawn) return {nullptr, glyphs_[key] = {}};
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(drawn);
    if (!sheet_) {
        sheet_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheetSize, sheetSize);
        SDL_SetTextureBlendMode(sheet_, SDL_BLENDMODE_BLEND);
    }
    if (sheetX_ + pixels->w + 1 > sheetSize) sheetX_ = 0, sheetY_ += sheetRow_ + 1, sheetRow_ = 0;
    if (sheetY_ + pixels->h + 1 > sheetSize) {
        Flush();
        glyphs_.clear();
        sheetX_ = sheetY_ = sheetRow_ = 0;
    }
    SDL_Rect spot{sheetX_, sheetY_, pixels->w, pixels->h};
    SDL_UpdateTexture(sheet_, &spot, pixels->pixels, pixels->pitch);
    sheetX_ += pixels->w + 1;
    sheetRow_ = std::max(sheetRow_, pixels->h);
    SDL_FRect uv{static_cast<float>(spot.x) / sheetSize, static_cast<float>(spot.y) / sheetSize,
                 static_cast<float>(spot.w) / sheetSize, static_cast<float>(spot.h) / sheetSize};
    SDL_FreeSurface(pixels);
    glyphs_[key] = uv;
    return {sheet_, uv};
}

Bitmap Capture(int width, int height) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    Bitmap picture(width, height);
    {
        Painter painter(renderer);
        painter.Paint(width, height);
        SDL_RenderFlush(renderer);
    }
    for (int y = 0; y < height; ++y)
        std::memcpy(&picture.At(0, y), static_cast<uint8_t*>(surface->pixels) + y * surface->pitch,
                    static_cast<size_t>(width) * 4);
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
    return picture;
}

}
