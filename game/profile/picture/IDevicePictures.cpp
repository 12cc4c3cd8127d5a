/*
 * Sets up Current with a factory that makes a FakeDevicePictures as the default.
 */
#include "game/profile/picture/IDevicePictures.h"

#include "game/profile/picture/FakeDevicePictures.h"

namespace profile {

constinit Global<std::shared_ptr<IDevicePictures>> IDevicePictures::Current{
    []() -> std::shared_ptr<IDevicePictures> { return std::make_shared<FakeDevicePictures>(); }};

}
