#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace core {

/// Gathers the pictures that are to be downloaded. Empty addresses are left out.
class ImageUrlList {
public:
    virtual ~ImageUrlList() = default;

protected:
    virtual void Add(const std::string& url);
    /// A picture that the content names by its path.
    void AddAsset(const std::string& path);
    void Preload() const;

    std::vector<std::string> urls;
};

}
