#pragma once

#include <memory>
#include <vector>

#include "game/core/images/ImageUrlList.h"

namespace core {

/// Has the pictures of some records downloaded before a screen shows them. Made for one call.
///
///     ShopItemPreFetchImageUrlListCreator().CreatePreFetchImageUrlList(shopItems);
template <class T>
class IPreFetchImageUrlListCreator : public ImageUrlList {
public:
    void CreatePreFetchImageUrlList(const std::vector<std::shared_ptr<T>>& items) {
        for (const auto& item : items)
            if (item) AddImagesOf(*item);
        Preload();
    }

protected:
    virtual void AddImagesOf(const T& item) = 0;
};

}
