/*
 * A list row that hands its clicks on, by index, to whatever callback its context holds.
 */
#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/onboarding/ui/countrySelection/Context.h"

namespace onboarding::countrySelection {

/// One country in the list.
class Cell : public Component {
public:
    Ref<Label> countryCodeText, countryNameText;
    Ref<SceneObject> tickGO;
    Ref<Button> button;

    void UpdateContent(const ItemData& item, int index, std::shared_ptr<const Context> context);
    void OnCreated() override { button->onClick.Add(this, &Cell::OnClicked); }

private:
    void OnClicked();

    int index_ = -1;
    // Null until the row is first filled, which `OnClicked` checks; shared, so a callback set
    // later still reaches this row.
    std::shared_ptr<const Context> context_;
};

}
