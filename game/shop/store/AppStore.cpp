/*
 * Gives AppStore::Current its initialiser, which makes a FakeAppStore.
 */
#include "game/shop/store/AppStore.h"

#include "game/shop/store/FakeAppStore.h"

namespace shop {

Global<std::shared_ptr<AppStore>> AppStore::Current{
    []() -> std::shared_ptr<AppStore> { return std::make_shared<FakeAppStore>(); }};

}
