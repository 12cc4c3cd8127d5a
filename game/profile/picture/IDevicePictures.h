#pragma once

#include "engine/crypto/Bytes.h"
#include "game/Namespaces.h"

namespace profile {

/// The phone's gallery and camera.
class IDevicePictures {
public:
    enum class Source { Gallery, Camera };
    enum class Permission { Denied, Granted, ShouldAsk };
    /// With the file's path; empty when the player has chosen nothing.
    using OnPath = std::function<void(const std::string& path)>;

    virtual ~IDevicePictures() = default;

    virtual Permission CheckPermission(Source source) = 0;
    // Both ask for the permission if they must, answer with it, and call back later when it is granted.
    virtual Permission PickImage(const std::string& title, const std::string& mimeType, OnPath onPath) = 0;
    /// As a JPEG, with the default camera.
    virtual Permission TakePicture(int maxSize, OnPath onPath) = 0;
    virtual bool IsCameraBusy() = 0;
    /// Empty when it can't be read.
    virtual Bytes ReadFile(const std::string& path) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<IDevicePictures>> Current;
};

}
