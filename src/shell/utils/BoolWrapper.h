#pragma once

#include <memory>

namespace quillora::shell {

/// A flag that several callbacks share: copies of a wrapper are the same flag.
class BoolWrapper {
public:
    /// False at first.
    BoolWrapper() = default;
    // Each call makes a new flag.
    static BoolWrapper False() { return {}; }
    static BoolWrapper True() {
        BoolWrapper flag;
        flag.SetValue(true);
        return flag;
    }

    bool Value() const { return *_value; }
    void SetValue(bool value) const { *_value = value; }
    operator bool() const { return *_value; }

private:
    std::shared_ptr<bool> _value = std::make_shared<bool>(false);
};

}  // namespace quillora::shell
