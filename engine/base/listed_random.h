// For tests: what chance brings is written down beforehand.
#pragma once

#include "engine/base/list.h"
#include "engine/base/random.h"

namespace engine {

// Answers a list of results, one a draw. A result that the draw could never have given, or a draw too many, raises an
// Error.
class ListedRandom : public Random {
public:
    explicit ListedRandom(List<double> results) : Random(0), results(std::move(results)) {}
    int Taken() const { return taken; }

protected:
    int DrawInt(int low, int high) override;
    float DrawFloat(float low, float high) override;

private:
    double Take();
    void Refuse(double result, double low, double high) const;
    List<double> results;
    int taken = 0;
};

}  // namespace engine
