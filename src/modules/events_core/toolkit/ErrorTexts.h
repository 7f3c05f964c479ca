#pragma once

#include <string>
#include <string_view>

namespace quillora::events {

/// What is wrong with a downloaded piece of data, all of it, for one report: "id_null,pos_x_negative".
class ErrorTexts {
public:
    /// Nothing for an empty text.
    void Add(std::string_view error) {
        if (error.empty()) return;
        if (!_joined.empty()) _joined += ',';
        _joined += error;
    }
    const std::string& Joined() const { return _joined; }

private:
    std::string _joined;
};

}  // namespace quillora::events
