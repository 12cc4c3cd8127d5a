#pragma once

#include <memory>
#include <string>
#include <vector>

namespace character {

/// What a carousel makes an item of.
class ItemViewModel {
public:
    virtual ~ItemViewModel() = default;
    virtual std::string GetDisplayName() const = 0;
};

using ItemViewModels = std::vector<std::shared_ptr<ItemViewModel>>;

}
