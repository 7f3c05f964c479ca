#include "core/time/VTime.h"

#include "engine/app/Application.h"

namespace quillora::core {

DateTime VTime::UtcNow() {
    return DateTime(DateTime::UnixEpochTicks + engine::app().clock().utcMicroseconds() * 10, DateTimeKind::Utc);
}

}  // namespace quillora::core
