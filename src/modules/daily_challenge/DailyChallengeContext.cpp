/*
 * Keeps one process-wide map from a type to the object bound for it, behind the typed templates of
 * the class.
 */
#include "modules/daily_challenge/DailyChallengeContext.h"

#include <map>

namespace quillora::daily {

namespace {

std::map<core::Type, core::Instance>& Bindings() {
    // Created on first use, so it is ready however early the first binding comes.
    static std::map<core::Type, core::Instance> bindings;
    return bindings;
}

}  // namespace

void DailyChallengeContext::Bind(core::Type type, core::Instance object) {
    core::Instance& bound = Bindings()[type];
    // Looking the type up has already made an empty entry if there was none, and the line below
    // fills it.
    if (bound) throw std::invalid_argument(type->shortName() + " is bound already");
    bound = std::move(object);
}

core::Instance DailyChallengeContext::Find(core::Type type) {
    const auto found = Bindings().find(type);
    return found == Bindings().end() ? core::Instance() : found->second;
}

void DailyChallengeContext::Unbind(core::Type type) {
    Bindings().erase(type);
}

}  // namespace quillora::daily
