#pragma once

#include <memory>
#include <vector>

#include "engine/content/ContentOperation.h"

namespace engine {

/// Several files on their way at once. It fails with the first one that fails; the others go on into the cache.
class ContentDownload : public ContentOperation {
public:
    /// The size weighs the file's share in the progress.
    void Add(const std::shared_ptr<Operation>& file, int64_t size);
    bool IsEmpty() const { return files_.empty(); }
    float Progress() const override;

private:
    struct File {
        std::weak_ptr<Operation> operation;
        double size;
    };
    std::vector<File> files_;
    size_t arrived_ = 0;
};

}
