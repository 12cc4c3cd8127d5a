/*
 * Keeps the options, the chosen index and the caption in step: whatever changes one of them ends
 * in ShowCaption.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/ui/Label.h"

namespace engine {

void Dropdown::AddOptions(const std::vector<std::string>& options) {
    options_.insert(options_.end(), options.begin(), options.end());
    ShowCaption();
}

void Dropdown::ClearOptions() {
    options_.clear();
    value_ = 0;
    ShowCaption();
}

void Dropdown::Change(int value, bool tell) {
    // With three options, 7 becomes 2. With none, the upper bound is max(0, -1) = 0.
    value = std::clamp(value, 0, std::max(0, static_cast<int>(options_.size()) - 1));
    if (value == value_) return;
    value_ = value;
    ShowCaption();
    if (tell) onChanged(value);
}

void Dropdown::ShowCaption() {
    if (caption) caption->text = options_.empty() ? "" : options_[static_cast<size_t>(value_)];
}

}
