#pragma once

#include <memory>
#include <optional>
#include <utility>

#include "engine/base/AtEnd.h"
#include "engine/motion/Routine.h"

namespace engine {

/// What a routine asks for and waits for. It may come at once, late, twice or never: the first counts, and one that
/// comes when nobody waits any more is lost without harm.
///
///     const Answer<bool> isEarned;
///     _rewards->Ask("game_hint", isEarned.callback());
///     co_await isEarned.wait();
///     if (*isEarned) ApplyHint();
template <class T = void>
class Answer {
public:
    Answer() = default;
    Answer(const Answer&) = delete;
    Answer& operator=(const Answer&) = delete;

    /// For whoever answers, who may keep it for as long as they like.
    auto callback() const {
        return [answer = _answer](T value) {
            if (!*answer) *answer = std::move(value);
        };
    }
    /// Until it has come.
    Wait wait() const {
        return until([this] { return hasCome(); });
    }

    bool hasCome() const { return _answer->has_value(); }
    const T& operator*() const { return _answer->value(); }
    const T* operator->() const { return &_answer->value(); }

private:
    std::shared_ptr<std::optional<T>> _answer = std::make_shared<std::optional<T>>();
};

/// For what says no more than that it has come: `const Answer<> shown;`
template <>
class Answer<void> {
public:
    auto callback() const {
        return [answer = _answer.callback()] { answer(true); };
    }
    /// Also counts as called when nobody holds it any more, as after an animation that has failed on its way.
    auto callbackOrItsLoss() const {
        return [end = std::make_shared<AtEnd>(callback())] { end->end(); };
    }
    Wait wait() const { return _answer.wait(); }
    bool hasCome() const { return _answer.hasCome(); }

private:
    const Answer<bool> _answer;
};

}  // namespace engine
