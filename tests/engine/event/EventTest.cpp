/*
 * Checks how events treat their listeners: the order of calls, changes made while a raise is
 * running, owners that die, exceptions and additions from another thread. Two kinds of owner are
 * tried, a component and a plain shared object, and both record what they hear. The file also
 * covers Query, whose listeners return an answer, and WhileAlive, which guards a callback outside
 * an event.
 */
#include <thread>

#include "tests/support/Test.h"

using namespace engine;

namespace {

class Listener : public Component {
public:
    std::vector<int> heard;
    Event<int>* event = nullptr;

    void Hear(int value) { heard.push_back(value); }
    void HearAgain(int value) { heard.push_back(value * 10); }
    // Swaps itself for HearAgain in the middle of a raise, so event must be set before the first
    // call.
    void HearOnce(int value) {
        heard.push_back(value);
        event->Remove(this, &Listener::HearOnce);
        event->Add(this, &Listener::HearAgain);
    }
};

class Plain : public Object {
public:
    int heard = 0;
    std::function<void()> onHear;
    // Touches heard after onHear, which may drop the last outside pointer to this object; the
    // event has to keep it alive until the call returns.
    void Hear(int value) {
        if (onHear) onHear();
        heard += value;
    }
};

int plainFunctionHeard = 0;
void PlainFunction(int value) { plainFunctionHeard += value; }

}

TEST(Event, CallsInOrderAndAsOftenAsAdded) {
    TestApp app;
    Event<int> event;
    auto listener = SceneObject::Make()->Add<Listener>();
    event.Add(listener, &Listener::Hear);
    event.Add(listener, &Listener::HearAgain);
    event.Add(listener, &Listener::Hear);
    event(1);
    EXPECT_EQ(listener->heard, (std::vector{1, 10, 1}));

    // Removes one of the two entries, the later one: had the first gone, the result below would be
    // 20, 2.
    event.Remove(listener, &Listener::Hear);
    listener->heard.clear();
    event(2);
    EXPECT_EQ(listener->heard, (std::vector{2, 20}));
    event.RemoveAll();
    EXPECT_FALSE(event.HasListeners());
}

TEST(Event, ChangesDuringARaiseCountFromTheNextOne) {
    TestApp app;
    Event<int> event;
    auto first = SceneObject::Make()->Add<Listener>([&](Listener& listener) { listener.event = &event; });
    event.Add(first, &Listener::HearOnce);
    event(1);
    EXPECT_EQ(first->heard, (std::vector{1}));
    event(2);
    EXPECT_EQ(first->heard, (std::vector{1, 20}));
}

TEST(Event, TheDeadAndTheEndedAreNeverCalled) {
    TestApp app;
    Event<int> event;
    auto listener = SceneObject::Make()->Add<Listener>();
    int lambdaHeard = 0;
    // Added first, so the listener is already destroyed when its own turn comes in the same raise.
    auto killer = event.Add([&](int) { Destroy(listener); });
    event.Add(listener, &Listener::Hear);
    auto subscription = event.Add([&](int value) { lambdaHeard += value; });
    event(1);
    EXPECT_EQ(lambdaHeard, 1);
    subscription.End();
    event(1);
    EXPECT_EQ(lambdaHeard, 1);
    EXPECT_EQ(listener->heard.size(), 0u);
    // The dead listener and the ended subscription no longer count, which leaves the killer.
    EXPECT_EQ(event.ListenerCount(), 1u);
}

TEST(Event, APlainListenerIsHeldWhileItIsCalled) {
    TestApp app;
    Event<int> event;
    auto plain = std::make_shared<Plain>();
    int heard = 0;
    plain->onHear = [&] { plain.reset(); };
    event.Add(plain, &Plain::Hear);
    event(1);
    EXPECT_FALSE(plain);
    // The second raise finds the object gone, and its entry no longer counts.
    event(1);
    EXPECT_FALSE(event.HasListeners());
    EXPECT_EQ(heard, 0);
}

TEST(Event, PlainFunctionsStayUntilRemoved) {
    TestApp app;
    Event<int> event;
    event.Add(PlainFunction);
    event(3);
    event.Remove(PlainFunction);
    event(3);
    EXPECT_EQ(plainFunctionHeard, 3);
}

TEST(Event, AFailingListenerDoesNotStopTheOthers) {
    TestApp app;
    app.Expect("listener broke");
    Event<> event;
    bool reached = false;
    auto bad = event.Add([] { throw std::runtime_error("listener broke"); });
    auto good = event.Add([&] { reached = true; });
    event();
    EXPECT_TRUE(reached);
}

TEST(Event, AThousandMayComeFromAnotherThreadWhileItIsRaised) {
    TestApp app;
    Event<> event;
    std::atomic<int> heard = 0;
    std::vector<Subscription> kept;
    std::thread adding([&] {
        for (int i = 0; i < 1000; ++i) kept.push_back(event.Add([&] { ++heard; }));
    });
    for (int i = 0; i < 300; ++i) event();
    adding.join();
    // How many calls the raises above made depends on timing; after the join one raise must reach
    // exactly the 1000 added.
    heard = 0;
    event();
    EXPECT_EQ(heard, 1000);
}

TEST(Query, NoListenerIsNotFalse) {
    TestApp app;
    Query<bool, int> query;
    EXPECT_EQ(query(1), std::nullopt);
    auto first = query.Add([](int) { return true; });
    auto last = query.Add([](int value) { return value > 1; });
    // The last listener's answer wins: true, then false gives false.
    EXPECT_EQ(query(1), false);
    EXPECT_EQ(query(2), true);
}

TEST(WhileAlive, DoesNothingOnceTheOwnerIsGone) {
    TestApp app;
    auto listener = SceneObject::Make()->Add<Listener>();
    std::function<void(int)> lambda = WhileAlive(listener, [&](int value) { listener->Hear(value); });
    std::function<void(int)> method = WhileAlive(listener, &Listener::HearAgain);
    lambda(1);
    method(1);
    EXPECT_EQ(listener->heard, (std::vector{1, 10}));
    Destroy(listener);
    lambda(2);
    method(2);
    EXPECT_EQ(listener->heard.size(), 2u);
}
