/*
 * Builds random trees of tweens and sequences, plays them while objects are destroyed and switched
 * off, and counts what each motion tells. make() draws a motion and options() gives it an Entry
 * with counters; played() marks those entries, and act() does one random deed, also from inside
 * callbacks and routines. run() has to come before check(), which compares the counters and looks
 * for objects and closures left over.
 */
#include <gtest/gtest.h>

#include <deque>
#include <random>

#include "engine/app/Application.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"
#include "engine/object/ObjectLife.h"
#include "engine/ui/Canvas.h"

namespace {

using namespace engine;

/// Plays motions nested at random, whose callbacks do at random whatever the game may do, while objects come and go.
class Torture {
public:
    explicit Torture(unsigned seed) : _random(seed) {}

    void run(int frames) {
        for (int i = 0; i < 20; ++i) add();
        for (int i = 0; i < frames; ++i) {
            _budget = 30;
            for (int n = pick(4); n; --n) act();
            // One frame in twenty takes two seconds, while a single tween lasts at most 3 * 0.06 =
            // 0.18 s a round, so many starts, loops and ends can fall into one step.
            _app.step(chance(20) ? 2.f : 0.016f);
        }
        // With no budget left act() returns at once, so callbacks told of these stops cannot start
        // anything new. The stop by tag reaches what played() has tagged, endless loops among it.
        _budget = 0;
        _app.tweens().stop(_always);
        for (auto& routine : _routines) routine.stop();
        _app.step();
    }

    void check() {
        int told = 0;
        for (const Entry& entry : _entries) {
            EXPECT_LE(entry.ended, 1);
            if (!entry.played) {
                EXPECT_EQ(entry.ended, 0);
            } else if (entry.ended) {
                EXPECT_TRUE(entry.stopped == 1 || entry.completed > 0);
                ++told;
            } else {
                // A missing end is allowed only when the owner or the target is gone.
                EXPECT_FALSE(entry.owner && entry.target) << "an end was not told though its owner is there";
            }
        }
        // Without a lower bound a run that played hardly anything would pass as well.
        EXPECT_GT(told, 1000);
        while (!_app.scenes().current().roots().empty()) _app.scenes().current().roots().back()->destroy();
        _app.step();
        EXPECT_EQ(_app.objectLife().objectCount(), 0u);
        // Only _held itself may be left. The handles in _handles, _routines and _slot still exist
        // here, so a handle that kept its closure alive would show up too.
        EXPECT_EQ(_held.use_count(), 1) << "a callback or a routine was not freed";
    }

private:
    struct Entry {
        Ref<const Tracked> owner, target;  ///< whose end silences it
        bool played = false;
        int completed = 0, stopped = 0, ended = 0;

        // The closure points to this entry, so the entry must not move once its counters are
        // handed out.
        std::function<void()> count(int Entry::* told) {
            return [this, told] {
                EXPECT_TRUE(owner && target) << "a callback ran after its owner's end";
                ++(this->*told);
            };
        }
    };

    int pick(int count) { return static_cast<int>(_random() % count); }
    bool chance(int oneIn) { return pick(oneIn) == 0; }

    void add() {
        Object& object = Object::create("Box", chance(2) ? object_() : nullptr);
        object.add<CanvasGroup>();
        _objects.emplace_back(&object);
    }
    // Null when nothing was made yet or when the drawn object is gone, since _objects keeps its
    // dead references; callers have to check.
    Object* object_() {
        if (_objects.empty()) return nullptr;
        auto& object = _objects[pick(static_cast<int>(_objects.size()))];
        return object.get();
    }

    // A frame allows 30 deeds in all, nested ones included, which bounds callbacks that set off
    // further callbacks.
    void act() {
        if (--_budget < 0) return;
        Object* object = object_();
        // pick() divides by the count, so the list must not be empty; _handles and _routines have
        // their full size from construction on.
        const auto any = [&](auto& list) -> auto& { return list[pick(static_cast<int>(list.size()))]; };
        switch (pick(14)) {
            case 0:
                add();
                break;
            case 1:
                if (object && chance(3)) object->destroy();
                break;
            case 2:
                if (object) object->setActive(!object->active());
                break;
            case 3:
                any(_handles).stop();
                break;
            case 4:
                any(_handles).complete();
                break;
            case 5:
                any(_handles).pause();
                break;
            case 6:
                any(_handles).resume();
                break;
            case 7:
                if (object) _app.tweens().stop(*object);
                break;
            case 8:
                if (object) _app.tweens().complete(*object);
                break;
            case 9:
                if (std::exchange(_replacing, true)) break;  // it would never be played
                _slot.play(played(make(2, &_always)));
                _replacing = false;
                break;
            case 10:
                any(_routines).stop();
                break;
            case 11:
                any(_routines) = routine(object);
                break;
            default:
                any(_handles) = played(make(3, &_always)).playUnowned();
        }
    }

    // Entries from _made on belong to the motion just built and are marked before it can call
    // back. If 12 were marked and make() added 3, entries 12 to 14 are marked now and _made
    // becomes 15.
    Motion played(Motion motion) {
        for (; _made < _entries.size(); ++_made) _entries[_made].played = true;
        return sequence().append(std::move(motion)).taggedWith(&_always);
    }

    // A part inherits the owner of the sequence around it unless it draws its own. depth falls by
    // one per level and at 0 only tweens are made, so make(3) nests at most three sequences.
    Motion make(int depth, Ref<const Tracked> owner) {
        const bool linked = chance(2);
        if (Object* object = object_(); object && linked) owner = object;
        Object* target = object_();
        if (depth > 0 && chance(2)) {
            Sequence made = sequence();
            options(made, owner, linked);
            for (int parts = pick(5); parts; --parts) {
                switch (pick(6)) {
                    case 0:
                        made.wait(pick(3) * 0.05f);
                        break;
                    case 1:
                        made.call(acting(owner));
                        break;
                    case 2:
                        made.callAt(pick(5) * 0.1, acting(owner));
                        break;
                    case 3:
                        made.insert(pick(5) * 0.1, make(depth - 1, owner));
                        break;
                    case 4:
                        made.join(make(depth - 1, owner));
                        break;
                    default:
                        made.append(make(depth - 1, owner));
                }
            }
            return made;
        }
        if (!target || chance(3)) {
            auto made = tween(0.f, 1.f, [held = _held](float) {});
            options(made.over(pick(4) * 0.06f), owner, linked);
            return made;
        }
        auto made = fade(target->get<CanvasGroup>(), 0.5f);
        options(made.over(pick(4) * 0.06f), owner, linked);
        // An unlinked fade is expected to end with the group it fades; a linked one follows its
        // link, so its target stays _always. options() has just added the entry, which makes
        // back() the right one.
        if (!linked) _entries.back().target = target->get<CanvasGroup>();
        return made;
    }

    template <class M>
    void options(M&& motion, const Ref<const Tracked>& owner, bool linked) {
        if (linked) motion.linkedTo(owner);
        if (Object* object = object_(); object && chance(3)) motion.taggedWith(object);
        if (chance(4)) motion.after(0.07f);
        if (chance(4)) motion.ease(outBack);
        if (chance(3)) motion.loops(pick(4), static_cast<Loop>(pick(3)));
        if (chance(20)) motion.forever(static_cast<Loop>(pick(3)));
        // The check relies on the random callbacks below being added beside these counters, not
        // put in their place.
        Entry& entry = _entries.emplace_back(Entry{owner, &_always});
        motion.onCompleted(entry.count(&Entry::completed))
            .onStopped(entry.count(&Entry::stopped))
            .onEnded(entry.count(&Entry::ended));
        if (chance(3)) motion.onStarted(acting());
        if (chance(6)) motion.onUpdated(acting());
        if (chance(3)) motion.onCompleted(acting());
        if (chance(3)) motion.onStopped(acting());
        if (chance(3)) motion.onEnded(acting());
    }

    std::function<void()> acting(const Ref<const Tracked>& owner = nullptr) {
        // A dead owner and no owner both read as null, so owned remembers from the start which it
        // was.
        return [this, held = _held, owner, owned = static_cast<bool>(owner)] {
            EXPECT_TRUE(owner || !owned) << "a call ran after its owner's end";
            if (chance(2)) act();
        };
    }

    RoutineHandle routine(Object* object) {
        auto run = [this, held = _held]() -> Routine {
            for (int i = pick(6); i; --i) {
                switch (pick(5)) {
                    case 0:
                        co_await nextFrame();
                        break;
                    case 1:
                        co_await endOfFrame();
                        break;
                    case 2:
                        co_await seconds(0.05f);
                        break;
                    case 3:
                        co_await _slot;
                        break;
                    default:
                        // The drawn handle may be empty, finished or even the routine's own.
                        co_await _routines[pick(static_cast<int>(_routines.size()))];
                }
                act();
            }
        };
        // A coroutine reads its captures from the closure, so start() is given the closure and not
        // the Routine it returns; the local one is gone when the routine resumes.
        return (object ? *object : _host).rect().start(std::move(run));
    }

    // Lives as long as the Torture: it owns motions that have no other owner and tags all that are
    // played.
    class Always : public Tracked {};

    std::mt19937 _random;
    Application _app;
    Always _always;
    Object& _host = Object::create("Host");
    std::shared_ptr<int> _held = std::make_shared<int>();
    // A deque, because emplace_back() leaves the earlier entries where they are.
    std::deque<Entry> _entries;
    std::size_t _made = 0;
    std::vector<Ref<Object>> _objects;
    std::vector<Playing> _handles = std::vector<Playing>(30);
    std::vector<RoutineHandle> _routines = std::vector<RoutineHandle>(10);
    Animation _slot;
    bool _replacing = false;
    int _budget = 0;
};

TEST(MotionTortureTest, EveryEndIsToldOnceWhateverCallbacksDo) {
    // Fixed seeds make a failure repeatable, and the trace names the seed that failed.
    for (const unsigned seed : {1, 2, 3, 4}) {
        SCOPED_TRACE(seed);
        Torture torture(seed);
        torture.run(1500);
        torture.check();
    }
}

}  // namespace
