#pragma once

#include "engine/motion/Routine.h"
#include "engine/platform/Ping.h"
#include "net/queue/VNetworkRequestHelper.h"

namespace quillora::net {

struct VNetworkPingSettings {
    std::vector<std::string> Ips;
    std::string HostOrUrl;               ///< whose addresses are asked when there are no `Ips`
    int MaxConnectionAttempts = -1;      ///< to find them; 0 or less is without limit
    int ConnectionAttemptsInterval = 5;  ///< in seconds
    int ResponseWaitLimit = 5000;        ///< in milliseconds
    float ResponseCheckRate = 0.01f;     ///< in seconds

    /// Two public name servers of different operators.
    static VNetworkPingSettings GetDefaultSettings();
    bool IsValid() const;
    std::string GetLogString() const;
};

/// One address and the echo that is on its way to it.
class VNetworkPingIpItem {
public:
    /// The milliseconds that it took, and whether there was an answer at all.
    using Callback = std::function<void(int milliseconds, bool isReachable)>;

    VNetworkPingIpItem(engine::Ref<VNetworkRequestHelper> helper, std::string ip, int responseWaitLimit,
                       float responseCheckRate);
    void Ping(Callback callback);
    void AbortPing();

private:
    engine::Routine WaitForAnswer(Callback callback);

    engine::Ref<VNetworkRequestHelper> _helper;
    std::string _ip;
    int _responseWaitLimit;
    float _pingResponseCheckRate;
    std::unique_ptr<engine::Ping> _ping;
    engine::RoutineHandle _routine;
};

/// Finds out whether the network is really there by asking several addresses at once. Until it is set up, and when it
/// can't be, it says yes.
class VNetworkPing {
public:
    using Callback = engine::Callback<void(bool isReachable)>;

    explicit VNetworkPing(engine::Ref<VNetworkRequestHelper> helper) : _helper(std::move(helper)) {}
    virtual ~VNetworkPing() = default;

    /// Again, to ask other addresses from now on.
    void Initialize(VNetworkPingSettings settings);
    /// Then every answer is yes, at once.
    bool IsPingLogicSkipped() const { return !IsPingLogicEnabled() || _pingIpItems.empty(); }
    /// Calls back at the first answer, or when no address has answered in time. Whoever asks meanwhile hears the same.
    void Ping(Callback callback);
    /// The last one to leave ends the round.
    void RemovePingCallback(const Callback& callback);
    void AbortPing();

protected:
    virtual bool IsPingLogicEnabled() const { return true; }

private:
    void Connect();
    void OnAnswer(bool isReachable);

    engine::Ref<VNetworkRequestHelper> _helper;
    VNetworkPingSettings _settings;
    std::string _host;
    int _connectionAttempt = 0;
    std::vector<VNetworkPingIpItem> _pingIpItems;  ///< none until it is set up
    std::size_t _unansweredItems = 0;              ///< of the running round
    std::vector<Callback> _pingCallbacks;          ///< those who wait for the running round
};

}  // namespace quillora::net
