/*
 * Instantiates a gear template by its address, suspends until that has finished, and turns a
 * failure into an exception for the awaiting caller.
 */
#include "game/character/model/GearItems.h"

#include "engine/content/Content.h"

namespace character {

Task<Ref<GearSlotItem>> GearItems::GetItem(std::string id) {
    LogError("GetItem({})", id);
    auto item = Content::Instantiate(AddressOf(id));
    co_await item;
    if (!item->Succeeded()) throw std::runtime_error(item->Error());
    co_return item->Object()->Get<GearSlotItem>();
}

}
