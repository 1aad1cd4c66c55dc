/*
 * Loads an OGG file as an AudioClip that keeps the packed bytes, and opens them once with an
 * OggReader to learn the length.
 */
#include "engine/audio/audio_clip.h"

#include "engine/audio/ogg_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

namespace engine {

namespace {

Asset* ReadAudioClip(const AssetRequest& request) {
    std::optional<Bytes> file = request.ReadFile({"ogg"});
    if (!file) return nullptr;
    auto clip = std::make_unique<AudioClip>();
    clip->ogg = std::make_shared<const Bytes>(std::move(*file));
    clip->seconds = OggReader(clip->ogg).Seconds();
    // Seconds is 0 for a file that the reader can't open; the clip is then freed here and the
    // request gets null.
    if (clip->seconds > 0) return clip.release();
    LogOnce(LogLevel::Error, Format("damaged sound \"{0}\"", request.path));
    return nullptr;
}

const AssetKind audioClipKind(AudioClip::AssetType, &ReadAudioClip);

}  // namespace

}  // namespace engine
