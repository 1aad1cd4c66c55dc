// The customers of one play: the queue that the level's timeline fills, those who are present, and those who walk out.
// It finds the customer for a dish, and hands out the food boosts.
#pragma once

#include <memory>
#include <optional>

#include "game/cooking/customers/customer.h"

namespace cooking {

// Who gets a dish, and the slot of the order that it fills.
struct OrderMatch {
    Ref<Customer> customer;
    int foodIndex = 0;
};

class CustomerManager : public Object {
public:
    // A customer is in one of these at a time. Every Ref to one is none after a reset.
    List<Ref<Customer>> CustomerWaitQueue;  // the next one first
    List<Ref<Customer>> CustomerBornList;   // present, in the order of their arrival
    List<Ref<Customer>> CustomerWasteList;  // walking out

    float QueueElapseTime = 0;
    int CustomerCountTick = 0;  // how many were built
    int CustomerMaxCount = 0;   // how many may be present
    bool InPauseAll = false, PauseCustomer = false, PauseQueue = false;

    // Once the desk is set up.
    void Init(LevelCollection& collection);
    // A first customer without a gap before him stands at the counter when the level begins.
    void SeatWhoWaitsAlready();
    void Tick(float dt);
    // For a retry.
    void ResetByGame();
    // The first so many of the timeline come once more.
    void AddMoreCustomer(int addCcount);
    // The most that these could add to the score.
    int MostFromMoreCustomers(int count) const;

    // The least patient of those who wait for this food.
    std::optional<OrderMatch> GetMatchOrderByFoodId(int foodId) const;
    // Queued or present.
    int GetLeftCustomerCount() const { return CustomerWaitQueue.size() + CustomerBornList.size(); }
    int GetCustomerCountOnScreen() const { return CustomerBornList.size(); }
    // Who have run out of patience in this attempt.
    int GetLostCustomerCount() const;
    List<Text> GetShowedAvatarNames() const;

    // Boosts. False when it would help nobody.

    // Refills the least patient customer.
    bool TryUseSmallFood();
    // All who are seated keep their full patience until they leave.
    bool UseBigFood();
    // After a continue, in a level that nobody may leave.
    void ResetPatienceByBoost();

    // The level's pause.

    void Pause();
    void Resume();

    // For the tutorial.

    void SetCustomerMaxCount(int value) { CustomerMaxCount = value; }
    void ReSetCustomerMaxCount();
    void PauseCustomerTick();
    void ResumeCustomerTick();
    void PauseQueueTick() { PauseQueue = true; }
    void ResumeQueueTick() { PauseQueue = false; }
    void SetCustomerPatience(int stage);
    // The next ones are seated at once, as far as there is room.
    void ForceProduceCustomer(int count);

    // Voices: each may be heard only so often.

    bool IsPlayable(const Text& soundMp3, int limit) const;
    void PlaySound(const Text& soundMp3);

private:
    void PrepareChallenge() const;
    void AddEventCustomers();
    void TickQueue(float dt);
    Ref<Customer> LetNextIn();
    void TickPresent(float dt);
    Ref<Customer> LeastPatientBelow(float ratio) const;
    void AutomaticGetSmallFood() const;
    void ServeBigFood();

    Ref<LevelCollection> level;
    List<std::unique_ptr<Customer>> built;
    Map<Text, int> soundCountMap;
    Tween bigFoodLanding;
};

}  // namespace cooking
