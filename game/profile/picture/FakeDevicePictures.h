#pragma once

#include "game/profile/picture/IDevicePictures.h"

namespace profile {

/// Stands in for gallery and camera: the player at once chooses what its fields say.
class FakeDevicePictures : public IDevicePictures {
public:
    /// The current app's, for a test to script.
    static std::shared_ptr<FakeDevicePictures> Use();

    /// For both sources.
    Permission permission = Permission::ShouldAsk;
    /// What it becomes when he is asked.
    Permission answer = Permission::Granted;
    bool choosesNothing = false, isCameraBusy = false;
    /// Without one, a drawing of a player on a court.
    std::optional<Bytes> file;

    Permission CheckPermission(Source) override { return permission; }
    Permission PickImage(const std::string&, const std::string&, OnPath onPath) override;
    Permission TakePicture(int, OnPath onPath) override;
    bool IsCameraBusy() override { return isCameraBusy; }
    Bytes ReadFile(const std::string&) override;

private:
    Permission Choose(std::string path, OnPath onPath);
};

}
