/*
 * Launch waits until the rating sheet closes and answers NoError whatever was chosen, Sheet::Left
 * included.
 */
#include "stand_ins/review.h"

#include "stand_ins/sheet.h"

namespace stand_ins {

Task<ReviewError> DemoReviewFlow::Launch() {
    co_await Sheet::Open(
        {.title = "Rate this app", .icon = "icons/star", .choices = {"Five stars"}, .wayOut = "Not now"})
        ->Choice();
    co_return ReviewError::NoError;
}

}  // namespace stand_ins
