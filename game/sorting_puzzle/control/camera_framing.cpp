/*
 * Places a camera so that a board made of boxes fits into the part of the screen that the insets
 * leave free. The boxes are first moved into the camera's axes around the board's centre. From
 * there the orthographic path solves for a view height and the perspective path for a distance,
 * and both end in Place, which shifts the eye so that the board appears at the wanted spot. The
 * list of parts must not be empty, since the first one starts the merged box.
 */
#include "game/sorting_puzzle/control/camera_framing.h"

#include <algorithm>

#include "engine/solid/shape.h"

namespace sorting_puzzle {
namespace {

constexpr float FarthestOffset = 0.45f, LeastFree = 0.1f, AvoidMargin = 0.008f, CameraGap = 10;

class Framer {
public:
    Framer(const List<Box>& worldParts, const Box& total, const FramingWish& wish)
        : wish(wish), worldParts(worldParts), centre(total.Centre()), radius(total.Size().Length() / 2) {
        offset = {Clamp(wish.offset.x, -FarthestOffset, FarthestOffset),
                  Clamp(wish.offset.y, -FarthestOffset, FarthestOffset)};
        for (const Box& part : worldParts) parts.push_back(PlacedBox(part, toSeen));
        whole = parts.front();
        for (const Box& part : parts) whole = whole.Merged(part);
    }

    // If a part would lie under what is to be avoided, that counts as a band along the top or along the left, whichever
    // leaves the board larger.
    Framing Orthographic() const {
        Solution best = Solve(wish.insets);
        if (HitsAvoid(best)) {
            HudInsets below = wish.insets, beside = wish.insets;
            // The y axis points up, so a lower edge at 0.8 becomes a top inset of 0.2.
            below.top = std::max(below.top, 1 - wish.avoid.y);
            beside.left = std::max(beside.left, wish.avoid.Right());
            // A smaller half height shows the board larger; when both are equal, the band along
            // the top is chosen.
            best = Solve(below).halfHeight <= Solve(beside).halfHeight ? Solve(below) : Solve(beside);
        }
        // The distance does not change the size here. It only keeps the whole board in front of
        // the camera, whichever way it is turned.
        return Place(whole.Centre().XY(), best, radius + CameraGap);
    }

    Framing Perspective() const {
        // Dividing by 360 halves the angle as well as turning it into radians: 60 degrees gives
        // tan 30, about 0.577.
        float slope = std::tan(wish.fieldOfView * static_cast<float>(M_PI) / 360), distance = 0;
        Vec2 room = Room(wish.insets) * slope;
        for (const Box& part : worldParts)
            for (int corner = 0; corner < 8; ++corner) {
                // The three bits of the number pick low or high for each axis: 5 is high x, low y,
                // high z.
                Vec3 at = toSeen.Point({corner & 1 ? part.high.x : part.low.x, corner & 2 ? part.high.y : part.low.y,
                                        corner & 4 ? part.high.z : part.low.z});
                // At distance d a corner at depth z has room.x * (d + z) to either side, so d must
                // be at least |x| / room.x - z. With x = 3, room 0.5 and z = -1 that is 7.
                distance = std::max(distance, std::max(std::abs(at.x) / room.x, std::abs(at.y) / room.y) - at.z);
            }
        distance = std::max(wish.padding * distance, 1.0f);
        return Place({}, {slope * distance, Middle(wish.insets)}, distance);
    }

private:
    struct Solution {
        float halfHeight;
        Vec2 middle;  // where on the screen the board's middle is shown
    };

    static Vec2 Free(const HudInsets& insets) {
        return {std::max(1 - insets.left - insets.right, LeastFree),
                std::max(1 - insets.bottom - insets.top, LeastFree)};
    }
    // For the board, in heights of the screen.
    Vec2 Room(const HudInsets& insets) const {
        return Free(insets) * Vec2{wish.aspect * (1 - 2 * std::abs(offset.x)), 1 - 2 * std::abs(offset.y)};
    }
    Vec2 Middle(const HudInsets& insets) const {
        // A left inset of 0.2 alone moves the middle to 0.6; an offset of 0.1 adds 0.1 * 0.8,
        // giving 0.68.
        return Free(insets) * offset + Vec2{1 + insets.left - insets.right, 1 + insets.bottom - insets.top} / 2;
    }
    Vec2 ViewSize(const Solution& solution) const { return Vec2{wish.aspect, 1} * (2 * solution.halfHeight); }

    Solution Solve(const HudInsets& insets) const {
        Vec2 room = Room(insets), half = whole.Size().XY() / 2;
        // With half.y = 6, room.y = 0.8 and padding 1.1, the half height is 8.25 if the height is
        // the tighter side.
        return {std::max(wish.padding * std::max(half.x / room.x, half.y / room.y), 1.0f), Middle(insets)};
    }

    bool HitsAvoid(const Solution& solution) const {
        const Rect& avoid = wish.avoid;
        Vec2 view = ViewSize(solution);
        auto onScreen = [&](Vec3 at) {
            return solution.middle + (at - whole.Centre()).XY() * Vec2{1 / view.x, 1 / view.y};
        };
        // An area without width or height switches the test off.
        return avoid.width > 0 && avoid.height > 0 && std::ranges::any_of(parts, [&](const Box& part) {
                   Vec2 low = onScreen(part.low), high = onScreen(part.high);
                   return low.y < avoid.Top() + AvoidMargin && high.y > avoid.y - AvoidMargin &&
                          high.x > avoid.x - AvoidMargin && low.x < avoid.Right() + AvoidMargin;
               });
    }

    Framing Place(Vec2 boardMiddle, const Solution& solution, float distance) const {
        // The eye moves against the wanted shift: to show the board at 0.6 in a view 20 wide, it
        // goes 2 to the left.
        Vec2 eye = boardMiddle - (solution.middle - Vec2{0.5f, 0.5f}) * ViewSize(solution);
        return {centre + wish.rotation * Vec3(eye, -distance), 2 * solution.halfHeight};
    }

    const FramingWish& wish;
    const List<Box>& worldParts;
    Vec3 centre;
    float radius;
    // Members are initialised in the order of their declaration, so centre has to stay above this
    // one.
    Matrix toSeen = Matrix::Place(centre, wish.rotation, {1, 1, 1}).Inverse();
    Vec2 offset;
    List<Box> parts;  // along the camera's axes, from the centre
    Box whole;
};

}  // namespace

Framing FrameBoard(const List<Box>& parts, const Box& total, const FramingWish& wish) {
    Framer framer(parts, total, wish);
    return wish.orthographic ? framer.Orthographic() : framer.Perspective();
}

}  // namespace sorting_puzzle
