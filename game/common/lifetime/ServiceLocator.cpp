#include "game/common/lifetime/ServiceLocator.h"

#include "engine/app/Global.h"

namespace common {

namespace {

Global<ServiceLocator> locator;

}

ServiceLocator& ServiceLocator::Instance() { return *locator; }

}
