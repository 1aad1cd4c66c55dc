// Lends render targets, and keeps a few that came back for the next who asks for that size.
#pragma once

#include "engine/draw/render_target.h"
#include "game/core/sub_system.h"

namespace framework {

class RenderTextureFactory : public GlobalSystem<RenderTextureFactory>, public IInitable {
public:
    static constexpr int MaxCountAKey = 2;  // spares of one size and depth

    Ref<RenderTarget> Create(TextView name, int width, int height, int depth);
    // Takes one back. What is not lent out is ignored.
    void Destroy(Ref<RenderTarget> target);
    void ClearUnUsed() { spares.clear(); }
    // Of all that there are and will be.
    void SetAntiAliasing(int level);

    void Init() override {}
    void Release() override;

private:
    std::vector<std::unique_ptr<RenderTarget>> lent, spares;
    int antiAliasing = 2;
};

}  // namespace framework
