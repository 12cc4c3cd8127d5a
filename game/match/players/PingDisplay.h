#pragma once

#include "engine/ui/Label.h"

namespace match {

/// A place for the connection's quality, which players don't see.
class PingDisplay : public engine::Component {
public:
    engine::Ref<engine::Label> text;

    void OnStart() override {
        text = Get<engine::Label>();
        if (text) text->SetEnabled(false);
    }
};

}
