#include "platform/config/NimboAbController.h"

#include "platform/analytics/QuilloraAnalytics.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/IConfigController.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

namespace {

template <class List>
auto Find(List& tests, const std::string& test) {
    return std::find_if(tests.begin(), tests.end(), [&](const auto& entry) { return entry.first == test; });
}

std::vector<INimboAbController::TestAndGroup> Parse(const std::string& json) {
    std::vector<INimboAbController::TestAndGroup> tests;
    const engine::Value groups = engine::Value::parse(json);
    for (const auto& [test, group] : groups.members())
        tests.emplace_back(test, group.isNull() ? "" : group.isString() ? group.asString() : group.text());
    return tests;
}

}  // namespace

void AnDataUpdaterAndroid::OnInitialize() {
    NimboDispatcher::RegisterListener(this, &AnDataUpdaterAndroid::OnNativeMessage);
    AndroidInvoker::CallStatic(AndroidModule::Ab, "AbTestInit", NimboAbController::Tag);
}

void AnDataUpdaterAndroid::OnNativeMessage(const std::string& message, const std::string& data) {
    if (message == "VABTestUpdated") OnDataReceived(data);
}

NimboAbController::NimboAbController() {
    DependOn<IConfigController, INimboAppController>();
    WrapperContext::Bind<INimboAbController>(*this);
}

void NimboAbController::OnInitialize() {
    _dataUpdater.Initialize([this](const std::string& json) { OnAbTestsUpdated(json); });
}

void NimboAbController::OnAbTestsUpdated(const std::string& json) {
    std::vector<TestAndGroup> tests;
    try {
        tests = Parse(json);
    } catch (const engine::ValueError&) {
        QuilloraAnalytics::WrappersException(Tag, HandledExceptionReason::parse_error, "abTestsJson", json);
    }
    bool isChanged = !IsInitialized();
    for (const auto& [test, group] : tests) isChanged |= UpdateGroup(test, group);
    if (!IsInitialized()) SetInitialized();
    if (isChanged) _actualGroupsUpdated.raise(ActualGroups());
}

bool NimboAbController::UpdateGroup(const std::string& test, const std::string& group) {
    const auto known = Find(_actualGroups, test);
    if (known == _actualGroups.end())
        _actualGroups.emplace_back(test, group);
    else if (known->second != group)
        known->second = group;
    else
        return false;
    _groupUpdated.raise(test, group);
    return true;
}

std::vector<std::string> NimboAbController::ActualGroups() const {
    std::vector<std::string> groups;
    for (const auto& [test, group] : _actualGroups)
        if (!group.empty()) groups.push_back(group);
    return groups;
}

bool NimboAbController::TryGetGroup(const std::string& testName, std::string& group) const {
    if (!IsInitialized()) throw NimboInitializationException("Application needs to wait for event AllTestsStarted");
    const auto known = Find(_actualGroups, testName);
    group = known == _actualGroups.end() ? "" : known->second;
    return known != _actualGroups.end();
}

std::string NimboAbController::GetGroup(const std::string& testName) const {
    std::string group;
    TryGetGroup(testName, group);
    return group;
}

}  // namespace quillora::platform
