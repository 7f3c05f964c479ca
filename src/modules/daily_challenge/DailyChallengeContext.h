#pragma once

#include "core/di/Instance.h"

namespace quillora::daily {

/// Where the module's windows and views find its services, once the controller has bound them:
///
///     _sound = DailyChallengeContext::GetInstance<DailyChallengeSoundController>();
class DailyChallengeContext {
public:
    /// The object stays its owner's. Throws when the type has a living object already.
    template <class T>
    static void Bind(T& object) {
        Bind(&engine::typeOf<T>(), core::Instance::borrowed(object));
    }
    /// None when nothing is bound.
    template <class T>
    static engine::Ref<T> GetInstance() {
        return Find(&engine::typeOf<T>()).template As<T>();
    }
    template <class T>
    static void Unbind() {
        Unbind(&engine::typeOf<T>());
    }

private:
    static void Bind(core::Type type, core::Instance object);
    static core::Instance Find(core::Type type);
    static void Unbind(core::Type type);
};

}  // namespace quillora::daily
