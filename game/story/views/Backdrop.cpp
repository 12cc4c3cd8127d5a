/*
 * Draws a landscape of hills behind a panel and lays a picture over it once there is one. Make
 * builds both, Show asks for the picture, and OnLateFrame switches between them by whether a
 * sprite is present.
 */
#include "game/story/views/Backdrop.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/api/AppModule.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/ShowPicture.h"

namespace story {

namespace {

/// From far to near.
constexpr struct Hill {
    float x, top, light;
} hills[] = {{0.85f, 0.62f, 0.07f}, {0.1f, 0.55f, 0.11f}, {0.8f, 0.4f, 0.16f}, {0.15f, 0.24f, 0.21f}};

void AddHill(SceneObject& parent, const Hill& hill) {
    auto shape = MakeWidget<Image>("Hill", parent);
    shape->sprite = LargeDisc();
    shape->color = Lerp(Tone::Back(), Tone::Accent(), hill.light);
    shape->catchesTouches = false;
    Pin(shape->Owner(), {hill.x, hill.top}, {1900, 1500}).Get<Rect>()->pivot = {0.5f, 1};
}

}

Ref<Backdrop> Backdrop::Make(SceneObject& parent) {
    SceneObject& frame = Stretch(MakeWidget<Rect>("Backdrop", parent)->Owner());
    frame.SetSiblingIndex(0);
    frame.Add<Mask>();
    SceneObject& landscape = Stretch(MakeWidget<Rect>("Hills", frame)->Owner());
    for (const Hill& hill : hills) AddHill(landscape, hill);
    auto picture = MakeWidget<Image>("Picture", frame);
    picture->catchesTouches = false;
    picture->SetEnabled(false);
    return frame.Add<Backdrop>([&](Backdrop& backdrop) {
        backdrop.picture_ = picture;
        backdrop.hills_ = &landscape;
    });
}

void Backdrop::Show(const std::string& path, std::function<void()> onEnd) {
    // The new path is stored before its picture has come. Asked for again while there is no
    // sprite, the same path is loaded again.
    if (path.empty() || (std::exchange(path_, path) == path && picture_->sprite)) return onEnd();
    ShowPicture(picture_, api::AppModule::GetAssetUrl(path), std::move(onEnd));
}

void Backdrop::OnLateFrame() {
    picture_->SetEnabled(picture_->sprite != nullptr);
    hills_->SetActive(!picture_->sprite);
    if (!picture_->sprite) return;
    // A frame of 1000 by 2000 and a sprite of 500 by 500 give the scales 2 and 4. The larger one
    // makes the picture 2000 by 2000, so no edge stays bare. The minimum of 1 avoids a division by
    // zero.
    Vec2 size = glm::max(picture_->sprite->size, Vec2(1)), scale = Get<Rect>()->Size() / size;
    picture_->GetRect().sizeDelta = size * std::max(scale.x, scale.y);
}

}
