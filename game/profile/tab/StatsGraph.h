#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace profile {

/// A line through the part of his matches that the player has won on each day.
class StatsGraph : public Component {
public:
    struct GraphNode {
        Vec2 Pos;
        /// None for a day without matches.
        Ref<SceneObject> RenderObject;
        bool IsVisible = false;
    };

    std::shared_ptr<Sprite> nodeSprite;
    Color nodePositiveColor{0, 1, 0}, nodeNegativeColor{1, 0, 0}, nodeOutlineColor{1, 1, 1};
    Ref<Rect> graphContainer;
    /// Shows while the days that were drawn have no point. May be absent.
    Ref<SceneObject> emptyHint;
    /// Takes the place of the graph and its scale when only one day has matches, with a text on it. May be absent.
    Ref<Slider> onlyDay;
    Ref<SceneObject> scale;
    std::vector<GraphNode> nodes;
    std::vector<Ref<SceneObject>> connections;

    /// From 0 to 1; below 0 for a day without matches, where the line has a gap. A single day stands in the middle.
    void DrawGraph(std::vector<float> values);
    void ClearData();

    void OnFrame() override;

private:
    void ShowOnlyDay();
    void AddNode(float percentage, Vec2 place);
    void AddConnection(size_t index);

    std::vector<float> values_;
    Vec2 drawnSize_{0, 0};
};

}
