// The one way to the level that runs. The game that plays it installs itself as the host; windows ask the facade:
//
//     if (Ref<PlayOne> level = PlayOne::GetCurrentActive()) level->Pause();
#pragma once

#include <memory>
#include <optional>

#include "game/second_game/config/game_events.h"
#include "game/second_game/services/advertise_model.h"

namespace second_game {

enum class PlayOneReviveMode { Free, Gift, Coin, Ad };
enum class PlayOneStatus { UnStart, Playing, Succeed, Failed };

struct PlayOneFailProgress {
    float RemovePercent = 0;  // of the level's work, 0 to 1
    int MinRemainingInOrder = 0, CurrentOrderCount = 0;
};

// What a level is made of. Lists that belong together are paired by their places.
struct IPlayOneLevel {
    int Id{};
    int LevelIndex{};
    int UserGroup{};
    int Difficulty{};  // 1 normal, 2 hard, 3 extra hard
    List<int> OrderIds{}, OrderCnts{}, TargetOrders{};
    List<int> RewardIds{}, RewardCnts{};

    int GetDifficultMark() const { return Difficulty; }
    int GetDifficultMarkTextId() const;
};

class IPlayOneHost {
public:
    virtual IPlayOneLevel Level() const = 0;
    virtual int LevelId() const = 0;
    virtual int FailCount() const = 0;
    virtual PlayOneStatus CurrentStatus() const = 0;
    // Of the level that has just ended.
    virtual List<IdCount> Rewards() const = 0;

    virtual void Pause() = 0;
    virtual void Resume() = 0;
    // To the lobby.
    virtual void Exit() = 0;
    virtual void NextLevel() = 0;
    virtual void Restart() = 0;
    // After a loss.
    virtual void GiveUp() = 0;

    virtual PlayOneFailProgress GetFailProgress() const = 0;
    // It was lost for want of room.
    virtual bool IsOverSpace() const = 0;
    virtual int ReviveCount() const = 0;
    // In coins.
    virtual int GetRevivePrice() const = 0;
    virtual eAdvertiseRe ReviveAdType() const = 0;
    // False when it can't be paid, or the level is lost all the same.
    virtual bool Revive(PlayOneReviveMode mode) = 0;
    virtual bool IsAdsEnabled(eAdvertiseRe adType) const = 0;

protected:
    // It is installed no longer.
    ~IPlayOneHost();
};

class PlayOne : public Object {
public:
    using Status = PlayOneStatus;
    using FailProgress = PlayOneFailProgress;

    // What outlives a host.
    struct Lasting : Singleton<Lasting> {
        std::unique_ptr<PlayOne> active;
        std::optional<GameEvent::PlayOneResult> result;
        bool isPlayStarMultiplyAds = false;
    };

    // Each host gets a new facade; null takes it away.
    static void SetHost(IPlayOneHost* host) { Lasting::Instance().active.reset(host ? new PlayOne(*host) : nullptr); }
    static IPlayOneHost* Host() { return GetCurrentActive() ? &GetCurrentActive()->host : nullptr; }
    // None while no level runs.
    static Ref<PlayOne> GetCurrentActive() { return Lasting::Existing() ? Lasting::Instance().active.get() : nullptr; }

    // The video that multiplies a win was watched in this level: no other ad follows it.
    static bool IsPlayStarMultiplyAds() { return Lasting::Instance().isPlayStarMultiplyAds; }
    static void SetIsPlayStarMultiplyAds(bool was) { Lasting::Instance().isPlayStarMultiplyAds = was; }

    static void SavePlayOneResult(GameEvent::PlayOneResult result) { Lasting::Instance().result = std::move(result); }
    static std::optional<GameEvent::PlayOneResult> TryGetCachedPlayOneResult() { return Lasting::Instance().result; }
    static void ClearPlayOneResult() { Lasting::Instance().result.reset(); }

    // The props of one kind in this level.
    struct PropCounts {
        int used = 0, bought = 0, boughtByVideo = 0;
    };
    Map<Brenvik::ItemEffectType, PropCounts> Props;
    int UseItemNum() const;

    IPlayOneLevel Level() const { return host.Level(); }
    int LevelId() const { return host.LevelId(); }
    int LevelNumber() const { return host.LevelId(); }
    int FailCount() const { return host.FailCount(); }
    Status CurrentStatus() const { return host.CurrentStatus(); }
    List<IdCount> Rewards() const { return host.Rewards(); }

    void Pause() { host.Pause(); }
    void Resume() { host.Resume(); }
    void Stop(bool success, int /*failReason*/ = 0) {
        if (!success) host.GiveUp();
    }
    void Exit() { host.Exit(); }
    void NextLevel() { host.NextLevel(); }
    void FailThenRestart(int /*failReason*/ = 0) { host.Restart(); }

    FailProgress GetFailProgress() const { return host.GetFailProgress(); }
    bool IsOverSpace() const { return host.IsOverSpace(); }
    int ReviveOverSpaceCounter() const { return host.ReviveCount(); }
    int ReviveAllCnt() const { return host.ReviveCount(); }
    eAdvertiseRe ReviveAdType() const { return host.ReviveAdType(); }
    int GetReviveOverSpacePrice() const { return host.GetRevivePrice(); }
    bool ReviveOverSpace(PlayOneReviveMode reviveMode) { return host.Revive(reviveMode); }
    bool IsAdsEnabled(eAdvertiseRe adType) const { return host.IsAdsEnabled(adType); }
    bool CanShowPropAd() const { return host.IsAdsEnabled(eAdvertiseRe::PlayOneBuyProp); }

private:
    explicit PlayOne(IPlayOneHost& host) : host(host) {}
    IPlayOneHost& host;
};

}  // namespace second_game
