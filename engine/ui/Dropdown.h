#pragma once

#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "engine/ui/Control.h"

namespace engine {

class Label;

/// One choice out of a list of texts.
class Dropdown : public Control {
public:
    /// Shows the choice.
    Ref<Label> caption;
    Event<int> onChanged;

    const std::vector<std::string>& Options() const { return options_; }
    void AddOptions(const std::vector<std::string>& options);
    /// The first of the next options will be the choice.
    void ClearOptions();

    int Value() const { return value_; }
    /// Limited to the options that there are.
    void Set(int value) { Change(value, true); }
    void SetSilently(int value) { Change(value, false); }

private:
    void Change(int value, bool tell);
    void ShowCaption();

    std::vector<std::string> options_;
    int value_ = 0;
};

}
