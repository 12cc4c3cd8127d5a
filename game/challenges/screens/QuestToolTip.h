#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "game/challenges/QuestTabs.h"

namespace challenges {

struct TooltipData {
    QuestTab questTab{};
    Ref<SceneObject> lockImage;
    Ref<Rect> questTabRect;
};

/// The bubble below the tabs that says when a locked one opens. The next touch anywhere hides it.
class QuestToolTip : public Component {
public:
    std::vector<TooltipData> tooltipData;
    Ref<Rect> tooltipArrow;
    Ref<Label> tooltipText;

    /// Inactive at first.
    static Ref<QuestToolTip> Make(SceneObject& tabBar);

    void SetLocked(QuestTab tab, bool isLocked);
    void Show(QuestTab tab, std::string text);

    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override { Owner().SetActive(false); }

private:
    Ref<Rect> pointedAt_;
};

}
