/*
 * Plays the phone's gallery and camera without a phone, led by public fields that may be changed
 * between picks. Both sources go through Choose, which settles the permission and posts the path
 * as a job. ReadFile then supplies the picture for it.
 */
#include "game/profile/picture/FakeDevicePictures.h"

#include "engine/picture/Png.h"
#include "game/ui/build/Figure.h"

namespace profile {

namespace {

Bitmap Snapshot() {
    constexpr Color Sky{0.5f, 0.78f, 0.98f}, Grass{0.25f, 0.62f, 0.33f}, Skin{0.93f, 0.72f, 0.55f},
        Shirt{0.9f, 0.3f, 0.3f}, Dark{0.16f, 0.12f, 0.12f}, Ball{0.9f, 0.97f, 0.25f};
    std::vector<Stroke> strokes{{{0, 240}, {320, 240}, 80, Grass},  {{145, 240}, {175, 240}, 70, Shirt},
                                {{160, 92}, {160, 92}, 58, Dark},   {{160, 110}, {160, 116}, 52, Skin},
                                {{140, 105}, {140, 105}, 6, Dark},  {{180, 105}, {180, 105}, 6, Dark},
                                {{146, 140}, {174, 140}, 4, Shirt}, {{255, 50}, {255, 50}, 18, Ball}};
    return DrawFigure("Snapshot", 320, 240, strokes, Sky)->Read();
}

}

// The caller and Current share the one object, so fields set later on the returned pointer still
// take effect.
std::shared_ptr<FakeDevicePictures> FakeDevicePictures::Use() {
    auto fake = std::make_shared<FakeDevicePictures>();
    IDevicePictures::Current = fake;
    return fake;
}

IDevicePictures::Permission FakeDevicePictures::PickImage(const std::string&, const std::string&, OnPath onPath) {
    return Choose("gallery/picture", std::move(onPath));
}

IDevicePictures::Permission FakeDevicePictures::TakePicture(int, OnPath onPath) {
    return Choose("camera/picture", std::move(onPath));
}

IDevicePictures::Permission FakeDevicePictures::Choose(std::string path, OnPath onPath) {
    // The answer is kept, so a second pick doesn't ask again, and CheckPermission already gives it
    // when the path arrives.
    if (permission == Permission::ShouldAsk) permission = answer;
    // Posted, not called, so the caller has the permission in hand before the path. Whether the
    // path is empty is settled now, not when the job runs. Without the permission no path ever
    // comes.
    if (permission == Permission::Granted)
        App::Current().jobs.Post([onPath, path = choosesNothing ? "" : path] { onPath(path); });
    return permission;
}

// The path doesn't matter here. A `file` that is set but empty is returned as it is, and so plays
// one that can't be read.
Bytes FakeDevicePictures::ReadFile(const std::string&) { return file ? *file : EncodePng(Snapshot()); }

}
