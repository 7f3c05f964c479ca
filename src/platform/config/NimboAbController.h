#pragma once

#include <string>
#include <vector>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"
#include "platform/wrappers/DataUpdater.h"

namespace quillora::platform {

/// Tells the player's group in a test. Reading before the groups have arrived throws a `NimboInitializationException`.
class INimboAbProvider {
public:
    virtual ~INimboAbProvider() = default;
    /// Empty for an unknown test.
    virtual std::string GetGroup(const std::string& testName) const = 0;

    REFLECT(INimboAbProvider, ())
};

class INimboAbController : public INimboAbProvider, public virtual core::IVInitialize {
public:
    using TestAndGroup = std::pair<std::string, std::string>;

    /// Of all tests, in the order in which these came.
    virtual std::vector<std::string> ActualGroups() const = 0;
    virtual std::vector<TestAndGroup> TestsAndGroups() const = 0;
    /// With the test and its new group.
    virtual engine::Event<const std::string&, const std::string&>& GroupUpdated() = 0;
    virtual engine::Event<const std::vector<std::string>&>& ActualGroupsUpdated() = 0;
    virtual bool TryGetGroup(const std::string& testName, std::string& group) const = 0;

    /// For a test whose groups are the members of an enumeration named like it.
    template <class T>
    bool TryGetGroup(T& group) const {
        std::string name;
        const auto member =
            TryGetGroup(engine::typeOf<T>().shortName(), name) ? engine::enumValue<T>(name) : std::nullopt;
        group = member.value_or(T());
        return member.has_value();
    }
    template <class T>
    T GetGroup() const {
        T group;
        TryGetGroup(group);
        return group;
    }
    using INimboAbProvider::GetGroup;

    REFLECT(INimboAbController, (INimboAbProvider, core::IVInitialize))
};

/// Hands on the groups that the plug-in sends.
class AnDataUpdaterAndroid : public DataUpdater {
protected:
    void OnInitialize() override;

private:
    void OnNativeMessage(const std::string& message, const std::string& data);
};

/// Ready with the first message, whatever it holds. Later ones add tests and change groups.
class NimboAbController : public core::VInitializeBase, public INimboAbController {
public:
    static inline const log::Tag Tag{"[ab]"};

    NimboAbController();

    std::vector<std::string> ActualGroups() const override;
    std::vector<TestAndGroup> TestsAndGroups() const override { return _actualGroups; }
    engine::Event<const std::string&, const std::string&>& GroupUpdated() override { return _groupUpdated; }
    engine::Event<const std::vector<std::string>&>& ActualGroupsUpdated() override { return _actualGroupsUpdated; }
    using INimboAbController::TryGetGroup;
    bool TryGetGroup(const std::string& testName, std::string& group) const override;
    using INimboAbController::GetGroup;
    std::string GetGroup(const std::string& testName) const override;

protected:
    void OnInitialize() override;

private:
    void OnAbTestsUpdated(const std::string& json);
    /// False when the player is in that group already.
    bool UpdateGroup(const std::string& test, const std::string& group);

    std::vector<TestAndGroup> _actualGroups;
    AnDataUpdaterAndroid _dataUpdater;
    engine::Event<const std::string&, const std::string&> _groupUpdated;
    engine::Event<const std::vector<std::string>&> _actualGroupsUpdated;

    REFLECT(NimboAbController, (core::VInitializeBase, INimboAbController))
};

}  // namespace quillora::platform
