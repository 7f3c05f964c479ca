/*
 * Plays tweens and sequences on a real Application and compares what they did, as noted strings or
 * as values on objects, with timelines worked out by hand. Motions are built first, do their work
 * once played, and advance when the application is stepped, so most checks follow the pattern of
 * make, play, step and compare. The fixture's notes carry names and, on request, times counted
 * from the frame in which play() started the motion. The last two tests need no application: they
 * check the easing curves and how these are read from data.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/ValueType.h"
#include "engine/draw/Material.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/object/ObjectLife.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"

namespace {

using namespace engine;
using Events = std::vector<std::string>;

class MotionTest : public testing::Test {
protected:
    // Seconds since the last play(), or since the fixture was made if nothing has been played
    // through it.
    double now() { return _app.clock().time() - _begin; }
    /// Notes what happens and, while `timed`, when.
    void note(const std::string& what) { events.push_back(timed ? fmt::format("{} {:.2f}", what, now()) : what); }
    // The callback keeps its own copy of the text but only a pointer to the fixture, so it mustn't
    // run after the fixture is gone.
    std::function<void()> noted(std::string what) {
        return [this, what = std::move(what)] { note(what); };
    }
    /// A tween that notes its start and its end: "a(" and ")a".
    Tween<float> part(const std::string& name, float seconds) {
        // Callbacks add up rather than replace each other: told() and the tests hang more of them
        // on the same tween, and these notes still come.
        return tween(0.f, 1.f, [](float) {}).over(seconds).onStarted(noted(name + "(")).onCompleted(noted(")" + name));
    }
    /// The same, and every way it may end.
    Tween<float> told(const std::string& name, float seconds) {
        return part(name, seconds).onStopped(noted(name + " stopped")).onEnded(noted(name + " ended"));
    }
    CanvasGroup& group() { return Object::create("Group").add<CanvasGroup>(); }
    /// Plays it as the game does, during a frame, from where times are counted.
    Playing play(Motion motion) {
        // Filled in by the posted function, which runs inside the step below; so capturing locals
        // by reference is fine, and the handle is ready on return.
        Playing playing;
        _app.post([&] {
            _begin = _app.clock().time();
            playing = motion.playUnowned();
        });
        _app.step();
        return playing;
    }

    Application _app;
    // Must stay below _app, since members are initialized in the order of their declaration and
    // this one reads the clock.
    double _begin = _app.clock().time();
    bool timed = false;
    Events events;
};

TEST_F(MotionTest, TweensReadTheirStartWhenTheyStart) {
    CanvasGroup& badge = group();
    play(fade(&badge, 1.f).after(0.5f).over(1).ease(linear));
    badge.setAlpha(0.2f);
    _app.stepFor(0.5f);
    // This must not become the start: read only now, it would lead to 0.6 + 0.5 * 0.4 = 0.8 at the
    // check, while the start of 0.2 leads to 0.2 + 0.5 * 0.8 = 0.6.
    badge.setAlpha(0.6f);
    _app.stepFor(0.5f);
    EXPECT_NEAR(badge.alpha(), 0.6f, 1e-5f) << "it has read 0.2 at 0.5 s, and half the way is gone";

    CanvasGroup& other = group();
    Motion placedLater = fade(&other, 1.f).from(0.1f).over(1);
    EXPECT_EQ(other.alpha(), 0.1f) << "an explicit start applies in the call";
    other.setAlpha(0.3f);
    _app.step();
    EXPECT_EQ(other.alpha(), 0.3f) << "and nothing else happens before it is played";
    // Callbacks at the start come before the start is read.
    play(fade(&other, 1.f).over(1).onStarted([&] { other.setAlpha(0); }));
    EXPECT_EQ(other.alpha(), 0);
}

// What a sequence does when, played in small frames; and the same in the same order in one long frame and by
// complete().
TEST_F(MotionTest, SequencesPlaceTheirParts) {
    // Two cases in numbers. Under inQuad the inner time is the square of the outer, so the call at
    // 0.25 comes at 0.5 s and the one at 0.64 at 0.8 s. In the loops, a round of the inner
    // sequence takes 0.1 s and two make 0.2 s, where "o" follows; the outer one repeats that and
    // ends at 0.4 s.
    const struct {
        const char* rule;
        std::function<Sequence()> make;
        float duration;
        Events expected;
    } cases[] = {
        {"append at the end, join with the start of the one before, insert at a time",
         [&] {
             // The end after a is 0.3, where b starts. c joins b's start, not its end, and runs to
             // 0.7, which sets the duration; d goes to 0.1 whatever stands before it.
             return sequence()
                 .append(part("a", 0.3f))
                 .append(part("b", 0.2f))
                 .join(part("c", 0.4f))
                 .insert(0.1, part("d", 0.1f));
         },
         0.7f,
         {"a( 0.00", "d( 0.10", ")d 0.20", ")a 0.30", "b( 0.30", "c( 0.30", ")b 0.50", ")c 0.70"}},
        {"each delay adds to the reference of the next join",
         [&] {
             // The starts are running sums of the delays: 0, then 0.1, then 0.1 + 0.2 = 0.3, then
             // 0.3 + 0.3 = 0.6. The last part takes 0.05 more, hence 0.65.
             auto s = sequence().call(noted("first"));
             for (int k = 0; k < 4; ++k) s.join(part(std::to_string(k), 0.05f).after(k * 0.1f));
             return s;
         },
         0.65f,
         {"first 0.00", "0( 0.00", ")0 0.05", "1( 0.10", ")1 0.15", "2( 0.30", ")2 0.35", "3( 0.60", ")3 0.65"}},
        {"calls and waits are references, and a call past the end makes the sequence longer",
         [&] {
             // The wait covers 0.2 to 0.5, and b joins its start at 0.2. The call at 0.8 lies past
             // the end at 0.5 and moves it there, so c runs from 0.8 to 0.9.
             return sequence()
                 .append(part("a", 0.2f))
                 .wait(0.3f)
                 .join(part("b", 0.1f))
                 .callAt(0.8, noted("late"))
                 .append(part("c", 0.1f));
         },
         0.9f,
         {"a( 0.00", ")a 0.20", "b( 0.20", ")b 0.30", "late 0.80", "c( 0.80", ")c 0.90"}},
        {"a nested sequence is one part with its own delay and loops",
         [&] {
             // The delay counts once, before the first round: the rounds cover 0.2 to 0.3 and 0.3
             // to 0.4. It also moves the reference, so b starts at 0.2 and not at 0. The empty
             // Motion takes no time and leaves c at 0.4.
             return sequence()
                 .append(sequence().append(part("a", 0.1f)).call(noted("x")).after(0.2f).loops(2))
                 .join(part("b", 0.1f))
                 .append(Motion())
                 .append(part("c", 0.1f));
         },
         0.5f,
         {"a( 0.20", "b( 0.20", ")a 0.30", "x 0.30", "a( 0.30", ")b 0.30", ")a 0.40", "x 0.40", "c( 0.40", ")c 0.50"}},
        {"an ease bends the time of everything inside",
         [&] { return sequence().wait(1).callAt(0.25, noted("quarter")).callAt(0.64, noted("later")).ease(inQuad); },
         1.f,
         {"quarter 0.50", "later 0.80"}},
        {"loops in loops",
         [&] { return sequence().append(sequence().call(noted("i")).wait(0.1f).loops(2)).call(noted("o")).loops(2); },
         0.4f,
         {"i 0.00", "i 0.10", "o 0.20", "i 0.20", "i 0.30", "o 0.40"}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.rule);
        Sequence sequence = test.make();
        EXPECT_NEAR(sequence.duration(), test.duration, 1e-5f);
        timed = true;
        events.clear();
        play(sequence.onEnded(noted("end")));
        // Two seconds are more than the longest case needs, and frames of 0.01 s are fine enough
        // for times noted with two decimals.
        _app.stepFor(2, 0.01f);
        Events expected = test.expected;
        expected.push_back(fmt::format("end {:.2f}", test.duration));
        EXPECT_EQ(events, expected);

        timed = false;
        // Cuts the time off, so "a( 0.00" becomes "a(". The two runs below note names alone, since
        // many events share one frame there and only their order counts.
        for (auto& event : expected) event.resize(event.find(' '));
        events.clear();
        // Each way of playing gets a freshly made sequence. The single step of 10 s goes past the
        // end of every case, the longest being 0.9 s.
        test.make().onEnded(noted("end")).playUnowned();
        _app.step(10);
        EXPECT_EQ(events, expected) << "in one long frame";
        events.clear();
        // No step follows: complete() has to run all callbacks before it returns.
        test.make().onEnded(noted("end")).playUnowned().complete();
        EXPECT_EQ(events, expected) << "completed";
    }
}

TEST_F(MotionTest, EveryEndIsToldOnceAndInOrder) {
    Object& owner = Object::create("Owner");
    Ref<Object> other;
    const auto make = [&] {
        // Timeline: a from 0 to 0.1, b to 0.3, c to 0.4, then the call, and d to 0.5. At 0.2 s, a
        // is over, b is halfway, and c and d haven't started.
        return sequence()
            .append(told("a", 0.1f))
            .append(sequence().append(told("b", 0.2f).of(other)).append(told("c", 0.1f)).onEnded(noted("bc ended")))
            .call(noted("call"))
            .append(told("d", 0.1f).taggedWith(&owner))
            .onCompleted(noted("completed"))
            .onStopped(noted("stopped"))
            .onEnded(noted("ended"));
    };
    // A part's onEnded waits for the whole sequence: a is over at 0.1 s, yet "a ended" comes after
    // ")d". A part stopped or completed by its tag tells its end at once and not again later. When
    // the whole is stopped, parts not yet completed say "stopped", even c and d, which never
    // started, while a only says "ended".
    const struct {
        const char* way;
        std::function<void(Playing&)> act;  // after 0.2 s, while b runs
        Events expected;                    // from then on
    } cases[] = {
        {"by itself",
         [](Playing&) {},
         {")b", "c(", ")c", "call", "d(", ")d", "a ended", "b ended", "c ended", "bc ended", "d ended", "completed",
          "ended"}},
        {"completed",
         [](Playing& p) { p.complete(); },
         {")b", "c(", ")c", "call", "d(", ")d", "a ended", "b ended", "c ended", "bc ended", "d ended", "completed",
          "ended"}},
        {"stopped",
         [](Playing& p) { p.stop(), p.stop(); },
         {"a ended", "b stopped", "b ended", "c stopped", "c ended", "bc ended", "d stopped", "d ended", "stopped",
          "ended"}},
        {"a part is stopped by its tag: its time passes empty",
         [&](Playing&) { _app.tweens().stop(owner); },
         {"d stopped", "d ended", ")b", "c(", ")c", "call", "a ended", "b ended", "c ended", "bc ended", "completed",
          "ended"}},
        {"a part is completed by its tag",
         [&](Playing&) { _app.tweens().complete(*other); },
         {")b", "b ended", "c(", ")c", "call", "d(", ")d", "a ended", "c ended", "bc ended", "d ended", "completed",
          "ended"}},
        {"what a part is linked to is destroyed: it ends silently and the rest goes on",
         [&](Playing&) { other->destroy(); },
         {"c(", ")c", "call", "d(", ")d", "a ended", "c ended", "bc ended", "d ended", "completed", "ended"}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.way);
        // A new object for each case, because the last case destroys it. It has to be in place
        // before make() links b to it.
        other = &Object::create("Other");
        Playing playing = play(make());
        _app.stepFor(0.2f);
        events.clear();
        EXPECT_TRUE(playing.isActive());
        test.act(playing);
        _app.stepFor(1);
        EXPECT_EQ(events, test.expected);
        EXPECT_FALSE(playing.isActive());
    }

    // Now other is a child of owner, and the sequence as a whole is linked to owner, not just one
    // part.
    other = &Object::create("Other", &owner);
    play(make().of(&owner));
    owner.destroy();
    events.clear();
    _app.stepFor(1);
    EXPECT_EQ(events, Events()) << "a whole sequence ends silently with its owner";
}

TEST_F(MotionTest, LoopsStartAnewGoBackOrGoOn) {
    Object& box = Object::create("Box");
    // Plays the motion and compares x after every half second, then stops it and puts the box back
    // to zero, so that the next motion starts from the same place.
    const auto run = [&](Motion motion, std::initializer_list<float> expected) {
        Playing playing = play(std::move(motion));
        for (const float x : expected) {
            _app.stepFor(0.5f);
            EXPECT_NEAR(box.rect().anchoredPosition().x, x, 1e-3f);
        }
        playing.stop();
        box.rect().setAnchoredPosition({});
    };
    // At exactly 1 s the second round has begun, so x is 0 there and not 10. After the last round
    // it stays at 10.
    run(moveX(&box, 10).over(1).ease(linear).loops(2), {5, 0, 5, 10, 10});
    run(moveX(&box, 10).over(1).ease(linear).forever(Loop::BackAndForth), {5, 10, 5, 0, 5});
    run(moveX(&box, 10).over(1).ease(linear).relative().forever(Loop::Further), {5, 10, 15, 20, 25});
    const auto there = [&] {
        return sequence().append(moveX(&box, 10).over(1).ease(linear)).append(moveX(&box, 30).over(1).ease(linear));
    };
    // A sequence that starts anew takes everything back first, also what moves only later.
    run(there().loops(2), {5, 10, 20, 0, 5, 10, 20, 30, 30});
    // The way back runs through the parts in reverse: from 30 over 20 to 10 in the second part's
    // time, then over 5 to 0.
    run(there().loops(2, Loop::BackAndForth), {5, 10, 20, 30, 20, 10, 5, 0, 0});
    // The second round is shifted by the 30 that the first one gained: 5, 10, 20, 30 become 35,
    // 40, 50, 60.
    run(there().loops(2, Loop::Further), {5, 10, 20, 30, 35, 40, 50, 60, 60});

    // Callbacks run in every round, also when one frame skips many.
    play(sequence().call(noted("tick")).wait(1).forever().unscaled().of(&box));
    // Stops the scaled time; the motion is unscaled and has to go on regardless. One tick comes at
    // the start and one with each of the seven rounds that begin within the 7.5 s, which makes 8.
    _app.clock().setTimeScale(0);
    _app.step(7.5f);
    EXPECT_EQ(events.size(), 8u);
}

// Each callback here acts on its own motion or on what the engine goes through at that moment.
TEST_F(MotionTest, CallbacksMayDoAnything) {
    Playing playing;
    // At 0.1 s the call completes its own sequence, which runs b to its end inside that call.
    // onCompleted then stops the sequence before it notes anything, so "ended" comes ahead of
    // "completed", and "after complete" comes last, when complete() returns.
    playing = sequence()
                  .append(part("a", 0.1f))
                  .call([&] { playing.complete(), note("after complete"); })
                  .append(part("b", 1))
                  .onCompleted([&] { playing.stop(), note("completed"); })
                  .onEnded([&] { note("ended"); })
                  .playUnowned();
    _app.stepFor(0.2f);
    EXPECT_EQ(events, (Events{"a(", ")a", "b(", ")b", "ended", "completed", "after complete"}));

    events.clear();
    Animation slot;
    // The slot is given a new motion while the old one is still telling its completion. The old
    // one's end has to be told before the new one starts, hence "first ended" ahead of "second(".
    slot.play(told("first", 0.1f).onCompleted([&] { slot.play(told("second", 0.1f)); }));
    _app.stepFor(0.1f);
    EXPECT_EQ(events, (Events{"first(", ")first", "first ended", "second("})) << "started within the same frame";
    // Replacing a running motion ends it within the call, while the new one hasn't noted its start
    // yet; so the last event is the old one's end.
    slot.play(told("third", 1));
    EXPECT_EQ(events.back(), "second ended");
    slot.stop();

    events.clear();
    Object& doomed = Object::create("Doomed");
    // The owner goes in the middle of its own sequence: y doesn't start, and x's end isn't told.
    // The other motion throws at its first value, which ends it alone; its onEnded still comes.
    play(sequence().append(told("x", 0.1f)).call([&] { doomed.destroy(); }).append(told("y", 0.1f)).of(&doomed));
    play(tween(0.f, 1.f, [](float) { throw std::runtime_error("expected in the log"); })
             .over(1)
             .onEnded(noted("failed")));
    _app.stepFor(1);
    EXPECT_EQ(events, (Events{"x(", "failed", ")x"}));
}

TEST_F(MotionTest, WhatIsPlayedDuringAFrameIsDrawnInItsStartState) {
    // Runs one given function at each of three moments of a frame. The exchange puts an empty one
    // in its place before the call, so each function plays its motion once and not again in later
    // frames.
    class Player : public Component {
    public:
        std::function<void()> _updated, _lateUpdated, _resized;

    protected:
        void onUpdate() override {
            std::exchange(_updated, [] {})();
        }
        void onLateUpdate() override {
            std::exchange(_lateUpdated, [] {})();
        }
        void onRectChanged() override {
            std::exchange(_resized, [] {})();
        }
    };
    const auto fadeIn = [&](CanvasGroup& group) {
        return [&group] {
            sequence().call([&group] { group.setAlpha(0.3f); }).append(fade(&group, 1.f).over(0.1f)).playUnowned();
        };
    };
    // The members get functions that do nothing right away, since calling an empty std::function
    // would throw.
    Player& player =
        Object::create("Player").add<Player>([](Player& p) { p._updated = p._lateUpdated = p._resized = [] {}; });
    _app.step();
    CanvasGroup* groups[] = {&group(), &group(), &group()};
    player._updated = fadeIn(*groups[0]);
    player._lateUpdated = fadeIn(*groups[1]);
    player._resized = fadeIn(*groups[2]);
    // Changes the rect so that the third function gets its turn as well.
    player.rect().setWidth(50);
    // The frame is half as long as the fade, yet alpha must still be exactly 0.3: the call at the
    // start has run, and the fade hasn't moved on by any of this frame's time.
    _app.step(0.05f);
    for (CanvasGroup* group : groups) EXPECT_EQ(group->alpha(), 0.3f);
    _app.stepFor(0.1f);
    for (CanvasGroup* group : groups) EXPECT_EQ(group->alpha(), 1);
}

TEST_F(MotionTest, ClocksPausesAndTheTimeScale) {
    float game = 0, real = 0, fixed = 0;
    // Runs from 0 to 100 in 100 s with a linear ease, so the value is the number of seconds that
    // have passed for this motion.
    const auto count = [](float& to) { return tween(0.f, 100.f, [&to](float v) { to = v; }).over(100).ease(linear); };
    Playing paused = count(game).playUnowned();
    count(real).unscaled().playUnowned();
    count(fixed).fixedSteps().playUnowned();
    _app.clock().setTimeScale(0.5f);
    _app.stepFor(1, 0.05f);
    EXPECT_NEAR(game, 0.5f, 1e-4f);
    EXPECT_NEAR(real, 1, 1e-4f);
    // Fixed steps are 0.02 s long: the value must be a whole number of them and at most about one
    // step away from 1, although the time scale is 0.5.
    EXPECT_NEAR(std::remainder(fixed, 0.02f), 0, 1e-4f);
    EXPECT_NEAR(fixed, 1, 0.021f);
    // This scale multiplies with the clock's and reaches unscaled motions too. Over the next
    // second real gains 2 and gets to 3, while game is paused and keeps 0.5. Once resumed, game
    // gains 0.5 * 2 = 1 and gets to 1.5.
    _app.tweens().setTimeScale(2);
    paused.pause();
    _app.stepFor(1, 0.05f);
    EXPECT_TRUE(paused.isActive());
    EXPECT_FALSE(paused.isPlaying());
    EXPECT_NEAR(game, 0.5f, 1e-4f);
    EXPECT_NEAR(real, 3, 1e-4f);
    paused.resume();
    _app.stepFor(1, 0.05f);
    EXPECT_NEAR(game, 1.5f, 1e-4f);
}

// A member plays one motion at a time, and nothing runs on an owner that is gone or, when asked, switched off.
TEST_F(MotionTest, MotionsEndWithTheirOwner) {
    class Badge : public Component {
    public:
        Animation _reveal{this};
    };
    Badge& badge = Object::create("Badge").add<Badge>();
    CanvasGroup& look = badge.object().add<CanvasGroup>();
    const auto reveal = [&] {
        return sequence().wait(0.2f).append(fade(&look, 1.f).from(0).over(0.1f)).onEnded([&] {
            look.setAlpha(1), note("revealed");
        });
    };
    badge._reveal.play(reveal());
    _app.step();
    // The argument is made first, and its from(0) sets alpha to 0 at once. Then the motion before
    // it is ended, and its onEnded sets alpha to 1. The 0 expected below thus needs the new start
    // to be applied once more after that.
    badge._reveal.play(reveal());
    EXPECT_EQ(events, Events{"revealed"});
    EXPECT_EQ(look.alpha(), 0) << "the end of the one before doesn't undo the start of the next";

    play(told("spin", 1).forever().whileActive(&badge));
    events.clear();
    // Being switched off stops the motion within the call and tells it, unlike the destruction
    // below, which adds no event.
    badge.object().setActive(false);
    EXPECT_EQ(events, (Events{"spin stopped", "spin ended"}));
    badge.object().destroy();
    _app.stepFor(1);
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(MotionTest, KindsReachExactlyWhatTheyAreGiven) {
    Object& parent = Object::create("Parent");
    Object& object = Object::create("Box", &parent);
    CanvasGroup& look = object.add<CanvasGroup>();
    RectTransform& box = object.rect();
    ScrollView& list = parent.add<ScrollView>();
    Object& rows = Object::create("Rows", &parent);
    rows.rect().setHeight(500);
    list.setContent(&rows.rect());
    const auto material = Material::create(Shader::find("UI/Default"));
    // Start values that differ from each other and from the targets, so that a kind which touches
    // too much shows. moveX has to keep y at 4, scaleY has to keep the -1 in x, and the relative
    // moveY gets to 4 + 5 = 9.
    const auto reset = [&] {
        box.setAnchoredPosition({3, 4});
        box.setRotation(Vec3(1, 2, 30));
        box.setScale(Vec3(-1, 1, 1));
    };
    const struct {
        // The motions are built once, up front, but reset() runs before each is played, so a kind
        // has to take its start from the object when it starts.
        Motion motion;
        std::function<bool()> reached;
    } kinds[] = {
        {fade(&look, 0.3f), [&] { return look.alpha() == 0.3f; }},
        {scale(&object, 1.3f), [&] { return box.scale() == Vec3(1.3f, 1.3f, 1.3f); }},
        {scaleY(&look, 0.05f), [&] { return box.scale() == Vec3(-1, 0.05f, 1); }},
        {move(&object, {10, 0.1f}), [&] { return box.anchoredPosition() == Vec2{10, 0.1f}; }},
        {moveX(&object, 0.1f), [&] { return box.anchoredPosition() == Vec2{0.1f, 4}; }},
        {moveY(&object, 5).relative(), [&] { return box.anchoredPosition() == Vec2{3, 9}; }},
        {moveInWorld(&object, {50, 60}), [&] { return (box.position().xy() - Vec2{50, 60}).length() < 1e-3f; }},
        {moveAlong(&object, {{30, 0}, {9, 9}, {20, 9}, {70, 80}, {1, 1}, {2, 2}}),
         [&] { return (box.position().xy() - Vec2{70, 80}).length() < 1e-3f; }},
        {resize(&object, {7, 8}), [&] { return box.sizeDelta() == Vec2{7, 8}; }},
        {moveAnchors(&object, {0, 0}, {1, 0.7f}),
         [&] { return box.anchorMin() == Vec2{0, 0} && box.anchorMax() == Vec2{1, 0.7f}; }},
        {rotate(&object, 750), [&] { return box.rotation() == Vec3(1, 2, 750); }},
        {rotateNearest(&object, -270), [&] { return box.rotation() == Vec3(1, 2, -270); }},
        {scrollY(&list, 0.25f), [&] { return std::fabs(list.verticalNormalizedPosition() - 0.25f) < 1e-5f; }},
        {tween(material.get(), "_Color1", Color{1, 0.5f, 0, 0.7f}),
         [&] { return material->color("_Color1") == Color{1, 0.5f, 0, 0.7f}; }},
    };
    for (auto& kind : kinds) {
        reset();
        const_cast<Motion&>(kind.motion).playUnowned();
        _app.stepFor(0.1f);
        EXPECT_TRUE(kind.reached()) << &kind - kinds;
    }

    // By the nearest way from 30 to -270, which is 90; and along a path at an even pace, however uneven its curves.
    reset();
    box.setLocalPosition({});
    // -270 is the same direction as 90, which is 60 away from 30; half of that leads to 60. The
    // remainder makes the check independent of full turns.
    rotateNearest(&object, -270).over(1).ease(linear).playUnowned();
    // Every third point, beginning with the first, is where a curve ends: here 100 and then 200.
    // Both curves are 100 long, so half the time leads to 100, though the points between crowd
    // close to it.
    moveAlong(&object, {{0, 100}, {0, 99}, {0, 100}, {0, 200}, {0, 101}, {0, 102}}, false)
        .over(1)
        .ease(linear)
        .playUnowned();
    _app.stepFor(0.5f);
    EXPECT_NEAR(std::remainder(box.rotation().z, 360.f), 60, 0.01f);
    EXPECT_NEAR(box.localPosition().y, 100, 2);
}

TEST(EaseTest, DataNamesCurvesOrGivesTheirPoints) {
    // Reading an ease must need no object, asset or source. Any request for one throws and fails
    // the test.
    struct NoScope : ReadScope {
        Object& object(const Value&) override { throw std::logic_error("not asked for"); }
        Asset& asset(const Value&, const TypeInfo&) override { throw std::logic_error("not asked for"); }
        AssetSource& source() override { throw std::logic_error("not asked for"); }
    } scope;
    const auto read = [&](const char* text) {
        Ease ease;
        Reader<Ease>::read(Value::parse(text), ease, scope);
        return ease(0.3f);
    };
    EXPECT_EQ(read("\"linear\""), 0.3f);
    EXPECT_EQ(read("\"inOutBack\""), inOutBack(0.3f));
    EXPECT_EQ(read("[0.25, 0.1, 0.25, 1]"), bezier(0.25f, 0.1f, 0.25f, 1)(0.3f));
    // Two unknown names, a list with too few numbers, and one whose first x is 2, outside the
    // range from 0 to 1.
    for (const char* wrong : {"\"inOut\"", "\"Sine\"", "[0, 1]", "[2, 0, 0, 1]"}) EXPECT_THROW(read(wrong), ValueError);
}

TEST(EaseTest, CurvesAreExact) {
    // Worked out from the formulas: inQuad gives 0.25 * 0.25 = 0.0625 and outQuad 1 - 0.75 * 0.75
    // = 0.4375. outBack with an overshoot of 2 gives 1 - 3 * 0.421875 + 2 * 0.5625 = 0.859375.
    const std::pair<Ease, float> atAQuarter[] = {
        {linear, 0.25f},        {inSine, 0.0761205f},  {outSine, 0.3826834f},    {inOutSine, 0.1464466f},
        {inQuad, 0.0625f},      {outQuad, 0.4375f},    {inOutQuad, 0.125f},      {inCubic, 0.015625f},
        {outCubic, 0.578125f},  {inOutCubic, 0.0625f}, {inQuart, 0.0039063f},    {outQuart, 0.6835938f},
        {inOutQuart, 0.03125f}, {inCirc, 0.0317542f},  {outCirc, 0.6614378f},    {inOutCirc, 0.0669873f},
        {inBack, -0.0641366f},  {outBack, 0.8174097f}, {inOutBack, -0.0996818f}, {outBack.overshoot(2), 0.859375f}};
    for (const auto& [ease, expected] : atAQuarter) {
        EXPECT_NEAR(ease(0.25f), expected, 1e-6f);
        // Both ends are compared exactly, without the tolerance above, so that a motion can start
        // and finish on precisely its own values.
        EXPECT_EQ(ease(0), 0);
        EXPECT_EQ(ease(1), 1);
    }
    // Any point of the curve itself, computed from its own parameter.
    for (const Vec4 p : {Vec4{0.25f, 0.1f, 0.25f, 1}, Vec4{0.34f, 1.56f, 0.64f, 1}, Vec4{0.6f, 3.21f, 0.43f, 0.87f},
                         Vec4{0.42f, 0, 0.58f, 1}, Vec4{0, 0.9f, 1, 0.1f}, Vec4{1, 0, 0, 1}}) {
        const Ease ease = bezier(p.x, p.y, p.z, p.w);
        for (double s = 0.01; s < 1; s += 0.01) {
            // One coordinate of a cubic curve from 0 to 1 with the inner points a and b. For the
            // first curve, s = 0.5 gives x = 0.09375 + 0.09375 + 0.125 = 0.3125 and y = 0.0375 +
            // 0.375 + 0.125 = 0.5375, so the ease at 0.3125 has to be 0.5375.
            const auto at = [s](double a, double b) {
                return 3 * (1 - s) * (1 - s) * s * a + 3 * (1 - s) * s * s * b + s * s * s;
            };
            // Where the curve rises steeply, the same time is a longer way off.
            EXPECT_NEAR(ease(static_cast<float>(at(p.x, p.z))), at(p.y, p.w), p.x == 1 ? 0.02 : 2e-5)
                << p.x << " " << s;
        }
    }
}

}  // namespace
