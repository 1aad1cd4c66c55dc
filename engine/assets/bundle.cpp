/*
 * Reads a bundle as an asset source: OpenBundle compares the checksum if there is one, ReadIndex
 * turns the index into a map from path to place, and Read fetches one file's bytes on demand. File
 * contents stay in the stream, which the bundle owns. All reads share its one position, so
 * ReadBytes seeks each time.
 */
#include "engine/assets/bundle.h"

#include <charconv>
#include <map>

#include "engine/assets/package_manifest.h"
#include "engine/base/ciphers.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

namespace engine {

namespace {

constexpr size_t BundleHeadSize = 16;

class OpenedBundle final : public AssetSource {
public:
    explicit OpenedBundle(std::unique_ptr<ByteStream> source) : stream(std::move(source)) {}

    bool ReadIndex() {
        Bytes head = ReadBytes(0, BundleHeadSize);
        if (!head.starts_with(BundleMark)) return false;
        uint32_t indexSize = 0;
        const char* headEnd = head.data() + BundleHeadSize;
        // All eight characters must be hex digits, or the parse ends early and the bundle is
        // refused. "0000012c" is 300, so the files begin at 16 + 300 = 316.
        if (std::from_chars(head.data() + BundleMark.size(), headEnd, indexSize, 16).ptr != headEnd) return false;
        Maybe<BundleIndex> index = Decode<BundleIndex>(ReadBytes(BundleHeadSize, indexSize));
        if (!index) return false;
        int64_t start = BundleHeadSize + indexSize;
        for (const BundledFile& file : index->files) {
            // Compared with what is left, not added to start first, so a huge size can't overflow
            // the sum.
            if (file.size < 0 || file.size > stream->Size() - start) return false;
            places[file.path] = {start, file.size, file.checksum};
            start += file.size;
        }
        // The sizes must lead exactly to the end: a bundle that was cut off or has bytes left over
        // is refused.
        return start == stream->Size();
    }

    std::optional<Bytes> Read(TextView path) override {
        auto found = places.find(Text(path));
        if (found == places.end()) return std::nullopt;
        Bytes content = ReadBytes(found->second.start, found->second.size);
        // Checked at each read. A damaged file counts as not there, so Assets::ReadFile goes on to
        // the next source.
        if (Md5(content) == found->second.checksum) return content;
        LogError(Format("damaged in its bundle: \"{0}\"", path));
        return std::nullopt;
    }
    bool Has(TextView path) override { return places.contains(Text(path)); }
    std::vector<Text> List(TextView prefix) override {
        std::vector<Text> found;
        for (auto place = places.lower_bound(Text(prefix)); place != places.end(); ++place) {
            if (!place->first.View().starts_with(prefix)) break;
            found.push_back(place->first);
        }
        return found;
    }

private:
    struct Place {
        int64_t start, size;
        Bytes checksum;
    };

    // Fewer when the stream ends before.
    Bytes ReadBytes(int64_t start, int64_t count) {
        // A range that reaches past the end gives nothing at all, not its first part.
        if (count < 0 || count > stream->Size() - start || !stream->Seek(start)) return {};
        Bytes bytes(static_cast<size_t>(count), '\0');
        size_t filled = 0;
        while (filled < bytes.size()) {
            // A stream may give less than was asked for, so this goes on until all is there or
            // nothing more comes.
            size_t came = stream->Read(bytes.data() + filled, bytes.size() - filled);
            if (came == 0) break;
            filled += came;
        }
        bytes.resize(filled);
        return bytes;
    }

    std::unique_ptr<ByteStream> stream;
    std::map<Text, Place> places;
};

}  // namespace

std::unique_ptr<AssetSource> OpenBundle(std::unique_ptr<ByteStream> stream, TextView checksum) {
    if (!stream) return nullptr;
    // This leaves the stream at its end, which does no harm as ReadBytes seeks first.
    if (!checksum.empty() && Hex(Md5(stream->ReadRest())) != checksum) return nullptr;
    auto bundle = std::make_unique<OpenedBundle>(std::move(stream));
    if (!bundle->ReadIndex()) return nullptr;
    return bundle;
}

}  // namespace engine
