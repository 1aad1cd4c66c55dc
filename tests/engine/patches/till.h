// The routines that the patches in this folder replace.
#pragma once

namespace engine {

template <class T>
class Task;

class Till {
public:
    virtual ~Till() = default;
    static int Price(int dishes);
    virtual int Tip(int price) const;
    Task<int> Count(int coins);
    int Bill(int dishes) const;

    int generosity = 7;
    static int modulesOpened;
};

}  // namespace engine
