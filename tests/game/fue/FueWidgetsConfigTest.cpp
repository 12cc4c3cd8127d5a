/*
 * Checks how GetWidget picks the object that a tip points to: first by the message type's row,
 * then by the row's fixed widget, else by searching the children of its parent for a name.
 */
#include "game/fue/spare/FueWidgetsConfig.h"
#include "tests/support/Test.h"

using namespace fue;

TEST(FueWidgetsConfig, FindsAKnownWidgetFirstAndElseAChildByAPartOfItsName) {
    engine::TestApp app;
    SceneObject& known = SceneObject::Make("Wheel");
    SceneObject& list = SceneObject::Make("List");
    SceneObject& first = SceneObject::Make("Event 1", &list);
    SceneObject& second = SceneObject::Make("Event 2", &list);
    auto config = SceneObject::Make("Tips")->Add<FueWidgetsConfig>();
    config->fueWidgetMap = {{.FueMsgType = MsgType::Spinner, .StaticWidget = known, .DynamicWidgetParent = list},
                            {MsgType::Arena, nullptr, "event", list},
                            {MsgType::Contest_Play, nullptr, "", list}};
    // Spinner has a fixed widget, so the name Event 2 is ignored. Arena falls back to its own
    // event, which finds the first child, and capitals don't matter. Without any name, a match or
    // a row the result is null.
    struct {
        MsgType type;
        const char* name;
        SceneObject* expected;
    } cases[] = {{MsgType::Spinner, "Event 2", &known}, {MsgType::Arena, "", &first},
                 {MsgType::Arena, "EVENT 2", &second},  {MsgType::Arena, "Event 3", nullptr},
                 {MsgType::Contest_Play, "", nullptr},  {MsgType::Quick_Play, "Event 1", nullptr}};
    for (const auto& c : cases) {
        SCOPED_TRACE(EnumName(c.type) + std::string(" ") + c.name);
        EXPECT_EQ(config->GetWidget({.msgType = c.type}, c.name).Get(), c.expected);
    }
}
