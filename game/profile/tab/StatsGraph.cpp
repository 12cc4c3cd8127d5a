/*
 * Draws the share of matches won per day as points joined by lines. DrawGraph clears the old
 * picture, places a node for each day, links neighbours and then chooses between graph, hint and
 * single bar. The values are kept, so that OnFrame can draw them again when the container's size
 * changes.
 */
#include "game/profile/tab/StatsGraph.h"

#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Widgets.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Controls.h"

namespace profile {

namespace {

constexpr float NodeSize = 20, LineWidth = 3;

Ref<Image> Mark(const char* name, SceneObject& container, Vec2 place, Vec2 size) {
    Ref<Image> image = MakeWidget<Image>(name, container, size);
    image->catchesTouches = false;
    Rect& rect = image->GetRect();
    // Both anchors lie in the lower left corner, so places count from there, as DrawGraph works
    // them out.
    rect.anchorMin = rect.anchorMax = Vec2(0);
    rect.anchoredPosition = place;
    return image;
}

}

void StatsGraph::DrawGraph(std::vector<float> values) {
    ClearData();
    values_ = std::move(values);
    drawnSize_ = graphContainer->Size();
    for (size_t day = 0; day < values_.size(); ++day) {
        // Five days lie at 0, 0.25, 0.5, 0.75 and 1 of the width. A single day goes in the middle,
        // which also avoids dividing by zero.
        float along = values_.size() == 1 ? 0.5f : float(day) / float(values_.size() - 1);
        // The height stops at the top edge, but the colour is chosen from the full value.
        AddNode(values_[day] * 100, drawnSize_ * Vec2(along, std::min(values_[day], 1.0f)));
        AddConnection(day);
    }
    SetVisible(emptyHint, std::ranges::none_of(nodes, &GraphNode::IsVisible));
    ShowOnlyDay();
}

/// A single point would tell little.
void StatsGraph::ShowOnlyDay() {
    bool isOnly = onlyDay && std::ranges::count(nodes, true, &GraphNode::IsVisible) == 1;
    SetVisible(onlyDay, isOnly);
    SetVisible(scale, !isOnly);
    if (!isOnly) return;
    size_t day = std::ranges::find(nodes, true, &GraphNode::IsVisible) - nodes.begin();
    nodes[day].RenderObject->SetActive(false);
    // With 0.75 the bar is filled to three quarters and reads "75% won".
    onlyDay->SetSilently(std::min(values_[day], 1.0f));
    SetText(LabelOf(onlyDay), Fill("{0:F0}% won", 100 * values_[day]));
}

void StatsGraph::OnFrame() {
    // DrawGraph takes its values as a copy. With a reference, its ClearData would empty the very
    // list it is about to draw.
    if (!values_.empty() && graphContainer->Size() != drawnSize_) DrawGraph(values_);
}

void StatsGraph::AddNode(float percentage, Vec2 place) {
    // A negative value marks a day without a point. Its node is still stored, so that indexes
    // match the days and the line breaks there.
    GraphNode& node = nodes.emplace_back(GraphNode{.Pos = place, .IsVisible = percentage >= 0});
    if (!node.IsVisible) return;
    Ref<Image> point = Mark("node", graphContainer->Owner(), place, Vec2(NodeSize));
    point->sprite = nodeSprite;
    point->color = percentage < 50 ? nodeNegativeColor : nodePositiveColor;
    point->Owner().Add<Outline>()->color = nodeOutlineColor;
    node.RenderObject = &point->Owner();
}

void StatsGraph::AddConnection(size_t index) {
    if (index == 0 || !nodes[index - 1].IsVisible || !nodes[index].IsVisible) return;
    Vec2 from = nodes[index - 1].Pos, way = nodes[index].Pos - from;
    // The line is centred halfway and then turned: a way of (30, 40) gives a length of 50 at about
    // 53 degrees.
    SceneObject& line =
        Mark("connection", graphContainer->Owner(), from + way / 2.0f, {glm::length(way), LineWidth})->Owner();
    // First among its siblings, so the points are drawn over it.
    line.SetSiblingIndex(0);
    line.transform.SetLocalRotation(glm::angleAxis(std::atan2(way.y, way.x), Vec3(0, 0, 1)));
    connections.push_back(&line);
}

void StatsGraph::ClearData() {
    for (const GraphNode& node : std::exchange(nodes, {})) Destroy(node.RenderObject);
    for (const auto& line : std::exchange(connections, {})) Destroy(line);
    values_.clear();
    SetVisible(emptyHint, false);
}

}
