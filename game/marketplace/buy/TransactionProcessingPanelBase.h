#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace marketplace {

/// Covers the screen while a purchase is under way, and tells in a few lines, one after the other, what happens.
class TransactionProcessingPanelBase : public Component {
public:
    Ref<Label> titleText, descriptionText;
    /// How long each line stays, in seconds.
    float waitForTextChange = 2;

    /// From the first line.
    virtual void Show();
    virtual void Hide();
    void SetTitle(const std::string& title) { titleText->text = title; }

protected:
    virtual std::string TITLE_MESSAGE() const { return "Processing Your Purchase"; }
    /// One line below the other.
    virtual std::string DESCRIPTION_MESSAGE() const;

    /// Over the whole parent, inactive. For the classes that say what is shown.
    template <std::derived_from<TransactionProcessingPanelBase> T>
    static Ref<T> MakeOn(SceneObject& parent) {
        SceneObject& screen = MakeScreen(parent);
        return screen.Add<T>([&](T& panel) { panel.Fill(screen); });
    }

private:
    static SceneObject& MakeScreen(SceneObject& parent);
    void Fill(SceneObject& screen);
    Routine ShowLines();

    Running lines_;
};

}
