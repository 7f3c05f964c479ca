#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "modules/common/text/LabelText.h"

namespace quillora::daily {

/// For the place {0} of a text such as "month_03_day": French months begin with a "1er".
inline std::string DayInDate(core::DateTime date) {
    return date.Day() == 1 ? modules::Translated("month_first_day") : std::to_string(date.Day());
}

}  // namespace quillora::daily
