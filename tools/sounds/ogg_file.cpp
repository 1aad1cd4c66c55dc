/*
 * Encodes one channel of samples as Ogg Vorbis in memory. Samples pass in slices through the
 * Vorbis analysis, which gives packets; the Ogg stream gathers these into pages, whose bytes are
 * appended to one string. The headers go in on construction, and a single empty write must come
 * last.
 */
#include "tools/sounds/ogg_file.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <span>
#include <stdexcept>

namespace {

constexpr float Quality = 0.5f;
constexpr size_t SamplesAtATime = 4096;

// The C structures own memory and refer to one another, so an encoder must not be copied. They are
// set up in order of dependence and cleared in reverse.
class Encoder {
public:
    Encoder() {
        vorbis_info_init(&info);
        if (vorbis_encode_init_vbr(&info, 1, SamplesPerSecond, Quality)) throw std::runtime_error("no OGG encoder");
        vorbis_analysis_init(&state, &info);
        vorbis_block_init(&state, &block);
        ogg_stream_init(&stream, 1);
        WriteHeaders();
    }
    ~Encoder() {
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&state);
        vorbis_info_clear(&info);
    }

    // No samples end the file.
    void Write(std::span<const float> samples) {
        int count = static_cast<int>(samples.size());
        std::copy(samples.begin(), samples.end(), vorbis_analysis_buffer(&state, count)[0]);
        vorbis_analysis_wrote(&state, count);
        // The library holds samples back until a block is full, so one write may yield no packet
        // or several.
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            ogg_packet packet;
            vorbis_analysis(&block, &packet);
            ogg_stream_packetin(&stream, &packet);
        }
        // Normally only full pages are taken; at the end the flush brings out the partly filled
        // one.
        TakePages(samples.empty() ? ogg_stream_flush : ogg_stream_pageout);
    }

    std::string file;

private:
    void WriteHeaders() {
        vorbis_comment comment;
        vorbis_comment_init(&comment);
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
        vorbis_comment_clear(&comment);
        // Vorbis wants the sound to begin on a fresh page, hence a flush.
        TakePages(ogg_stream_flush);
    }
    void TakePages(int (*take)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; take(&stream, &page);)
            file.append(page.header, page.header + page.header_len).append(page.body, page.body + page.body_len);
    }

    vorbis_info info;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
};

}  // namespace

std::string OggFile(const Samples& samples) {
    Encoder encoder;
    // 10000 samples go in as 4096, 4096 and 1808.
    for (size_t done = 0; done < samples.size(); done += SamplesAtATime)
        encoder.Write(std::span(samples).subspan(done, std::min(SamplesAtATime, samples.size() - done)));
    encoder.Write({});
    return encoder.file;
}
