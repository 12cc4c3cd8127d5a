/*
 * Looks up widgets in a small map and checks which one wins when a known widget, a part of a name
 * and a list of children compete.
 */
#include "game/match/lesson/spare/FueWidgetsConfig.h"
#include "tests/support/Test.h"

using namespace fue;

TEST(FueWidgetsConfig, FindsAKnownWidgetFirstAndElseAChildByAPartOfItsName) {
    engine::TestApp app;
    Ref<SceneObject> known = SceneObject::Make("Wheel");
    Ref<SceneObject> list = SceneObject::Make("List");
    Ref<SceneObject> first = SceneObject::Make("Event 1", list.Get());
    Ref<SceneObject> second = SceneObject::Make("Event 2", list.Get());
    auto config = SceneObject::Make("Tips")->Add<FueWidgetsConfig>();
    // Spinner has a known widget, so the name asked for doesn't matter. Arena searches its list,
    // ignoring case, and without a name takes the first match for "event". Contest_Play has
    // nothing to search by, and Quick_Play has no entry.
    config->fueWidgetMap = {{MsgType::Spinner, known, "", list},
                            {MsgType::Arena, {}, "event", list},
                            {MsgType::Contest_Play, {}, "", list}};
    struct {
        MsgType type;
        const char* name;
        Ref<SceneObject> expected;
    } cases[] = {{MsgType::Spinner, "Event 2", known}, {MsgType::Arena, "", first},
                 {MsgType::Arena, "EVENT 2", second},  {MsgType::Arena, "Event 3", nullptr},
                 {MsgType::Contest_Play, "", nullptr}, {MsgType::Quick_Play, "Event 1", nullptr}};
    for (const auto& c : cases) {
        SCOPED_TRACE(EnumName(c.type) + std::string(" ") + c.name);
        EXPECT_EQ(config->GetWidget({.msgType = c.type}, c.name), c.expected);
    }
}
