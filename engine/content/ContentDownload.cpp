#include "engine/content/ContentDownload.h"

#include <algorithm>

namespace engine {

void ContentDownload::Add(const std::shared_ptr<Operation>& file, int64_t size) {
    files_.push_back({file, static_cast<double>(std::max<int64_t>(size, 1))});
    AttemptAfter(file, [this] {
        if (++arrived_ == files_.size()) Succeed();
    });
}

float ContentDownload::Progress() const {
    if (Done() || files_.empty()) return Operation::Progress();
    double arrived = 0, all = 0;
    for (auto& [operation, size] : files_) {
        auto running = operation.lock();
        arrived += size * (running ? running->Progress() : 1);
        all += size;
    }
    return static_cast<float>(arrived / all);
}

}
