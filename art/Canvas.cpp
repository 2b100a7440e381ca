#include "art/Canvas.h"
#include "art/Random.h"
#include "art/Saving.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <jpeglib.h>
#include <stdexcept>
#include <utility>

namespace {
constexpr double Pi = 3.14159265358979323846;
constexpr int TileWidth = 1536, TileHeight = 900;

uint32_t pack(Colour c) {
    auto part = [&](double v) { return uint32_t(std::lround(std::clamp(v, 0.0, 1.0) * c.a * 255)); };
    return uint32_t(std::lround(std::clamp(c.a, 0.0, 1.0) * 255)) << 24 | part(c.r) << 16 | part(c.g) << 8 |
           part(c.b);
}

Colour unpack(uint32_t p) {
    double a = p >> 24;
    if (a == 0) return palette::clear;
    return {(p >> 16 & 255) / a, (p >> 8 & 255) / a, (p & 255) / a, a / 255};
}

using Pixels = std::vector<uint32_t>;

Pixels makeTile(const std::function<Colour(double x, double y)>& colour) {
    Pixels pixels(size_t(TileWidth) * TileHeight);
    for (int y = 0; y < TileHeight; y++)
        for (int x = 0; x < TileWidth; x++) pixels[size_t(y) * TileWidth + x] = pack(colour(x, y));
    return pixels;
}

const Pixels& woodTile() {
    static const Pixels tile = makeTile([](double x, double y) {
        // Long grain with a slow waver, dark pores, and a cloudy depth beneath the lacquer.
        double waver = noise(x / 210, y / 60, 1, 2) * 9;
        double grain = noise(x / 160, (y + waver) / 2.6, 2, 3);
        double rings = std::sin((y + waver * 2.2 + noise(x / 300, y / 90, 7, 2) * 22) / 6.5);
        double pores = std::max(0.0, noise(x / 26, y / 1.1, 3) - 0.55) * 1.3;
        double depth = noise(x / 170, y / 120, 4, 3);
        double light = 0.5 + 0.2 * grain + 0.13 * rings + 0.26 * depth - 0.5 * pores;
        return rgb(0x35110b).mix(rgb(0x85391f), std::clamp(light, 0.0, 1.0));
    });
    return tile;
}

const Pixels& paperTile() {
    static const Pixels tile = [] {
        Pixels base = makeTile([](double x, double y) {
            double cloud = noise(x / 190, y / 150, 11, 4), tooth = noise(x / 1.7, y / 1.7, 12, 2);
            return palette::agedPaper.mix(palette::paper.lighter(0.12),
                                          std::clamp(0.72 + 0.42 * cloud + 0.1 * tooth, 0.0, 1.0));
        });
        auto* surface =
            cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(base.data()),
                                                CAIRO_FORMAT_ARGB32, TileWidth, TileHeight, TileWidth * 4);
        cairo_t* cr = cairo_create(surface);
        Random random(13);
        for (int i = 0; i < 2600; i++) {
            double x = random.range(0, TileWidth), y = random.range(0, TileHeight),
                   angle = random.range(0, 2 * Pi);
            double length = random.range(5, 26), bend = random.range(-0.9, 0.9);
            bool dark = random.unit() < 0.45;
            cairo_move_to(cr, x, y);
            cairo_curve_to(cr, x + length * std::cos(angle), y + length * std::sin(angle),
                           x + length * 1.6 * std::cos(angle + bend), y + length * 1.6 * std::sin(angle + bend),
                           x + length * 2 * std::cos(angle + bend * 1.6),
                           y + length * 2 * std::sin(angle + bend * 1.6));
            cairo_set_line_width(cr, random.range(0.4, 1.1));
            if (dark)
                cairo_set_source_rgba(cr, 0.45, 0.3, 0.14, random.range(0.08, 0.26));
            else
                cairo_set_source_rgba(cr, 1, 0.98, 0.9, random.range(0.15, 0.45));
            cairo_stroke(cr);
        }
        cairo_destroy(cr);
        cairo_surface_finish(surface);
        cairo_surface_destroy(surface);
        return base;
    }();
    return tile;
}

const Pixels& silkTile() {
    static const Pixels tile = makeTile([](double x, double y) {
        double weave = (std::sin(x * Pi / 1.5) * std::sin(y * Pi / 2)) * 0.05;
        double sheen = noise(x / 260, y / 140, 21, 3), thread = noise(x / 40, y / 0.9, 22) * 0.06;
        return rgb(0x1c0f12).mix(rgb(0x54242a), std::clamp(0.4 + 0.38 * sheen + weave + thread, 0.0, 1.0));
    });
    return tile;
}

// Light and dark patches as grey opacity, to be laid over any colour.
const Pixels& hideTile() {
    static const Pixels tile = makeTile([](double x, double y) {
        double patch = noise(x / 46, y / 46, 31, 4), vein = 1 - std::fabs(noise(x / 38, y / 38, 32, 3)) * 9;
        double v = 0.7 * patch - 0.16 * std::max(0.0, vein);
        return v > 0 ? Colour{1, 0.93, 0.72, std::min(0.55, v * 0.62)}
                     : Colour{0.16, 0.04, 0.02, std::min(0.6, -v * 0.75)};
    });
    return tile;
}

// Cairo counts the users of a surface without locks, so each thread wraps the shared pixels anew.
cairo_pattern_t* tilePattern(const Pixels& pixels, double x, double y) {
    auto* data = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(pixels.data()));
    auto* surface =
        cairo_image_surface_create_for_data(data, CAIRO_FORMAT_ARGB32, TileWidth, TileHeight, TileWidth * 4);
    cairo_pattern_t* pattern = cairo_pattern_create_for_surface(surface);
    cairo_surface_destroy(surface);
    // Mirrored repeats have no seam.
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REFLECT);
    cairo_matrix_t matrix;
    cairo_matrix_init_translate(&matrix, x, y);
    cairo_pattern_set_matrix(pattern, &matrix);
    return pattern;
}

cairo_pattern_t* withStops(cairo_pattern_t* pattern, const std::vector<Stop>& stops) {
    for (auto& [at, c] : stops) cairo_pattern_add_color_stop_rgba(pattern, at, c.r, c.g, c.b, c.a);
    return pattern;
}

// Three passes of a running mean come close to a true soft blur. `step` bytes from value to value.
void blurLine(unsigned char* data, int count, long step, int radius, std::vector<unsigned char>& line) {
    line.resize(count);
    for (int pass = 0; pass < 3; pass++) {
        for (int i = 0; i < count; i++) line[i] = data[i * step];
        int sum = 0, size = 2 * radius + 1;
        for (int i = 0; i < std::min(radius, count); i++) sum += line[i];
        for (int i = 0; i < count; i++) {
            if (i + radius < count) sum += line[i + radius];
            if (i - radius - 1 >= 0) sum -= line[i - radius - 1];
            data[i * step] = static_cast<unsigned char>((sum + size / 2) / size);
        }
    }
}

void blurSurface(cairo_surface_t* surface, double radius) {
    int r = int(std::lround(radius / 2));
    if (r < 1) return;
    cairo_surface_flush(surface);
    int w = cairo_image_surface_get_width(surface), h = cairo_image_surface_get_height(surface);
    int stride = cairo_image_surface_get_stride(surface);
    int channels = cairo_image_surface_get_format(surface) == CAIRO_FORMAT_A8 ? 1 : 4;
    unsigned char* data = cairo_image_surface_get_data(surface);
    std::vector<unsigned char> line;
    for (int c = 0; c < channels; c++) {
        for (int y = 0; y < h; y++) blurLine(data + long(y) * stride + c, w, channels, r, line);
        for (int x = 0; x < w; x++) blurLine(data + long(x) * channels + c, h, stride, r, line);
    }
    cairo_surface_mark_dirty(surface);
}

void setColour(cairo_t* cr, Colour c) {
    cairo_set_source_rgba(cr, c.r, c.g, c.b, c.a);
}

struct File {
    FILE* file;
    File(const std::string& name, const char* mode)
        : file(std::fopen(name.c_str(), mode)) {
        if (!file) throw std::runtime_error("cannot open " + name);
    }
    ~File() { std::fclose(file); }
};

void jpegFailed(j_common_ptr info) {
    char text[JMSG_LENGTH_MAX];
    info->err->format_message(info, text);
    throw std::runtime_error(text);
}

void saveJpeg(cairo_surface_t* surface, const std::string& name) {
    File out(name, "wb");
    jpeg_compress_struct info;
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    errors.error_exit = jpegFailed;
    jpeg_create_compress(&info);
    jpeg_stdio_dest(&info, out.file);
    info.image_width = cairo_image_surface_get_width(surface);
    info.image_height = cairo_image_surface_get_height(surface);
    info.input_components = 4;
    info.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&info);
    jpeg_set_quality(&info, 91, TRUE);
    for (int i = 0; i < 3; i++) info.comp_info[i].h_samp_factor = info.comp_info[i].v_samp_factor = 1;
    jpeg_start_compress(&info, TRUE);
    while (info.next_scanline < info.image_height) {
        JSAMPROW row = cairo_image_surface_get_data(surface) +
                       size_t(info.next_scanline) * cairo_image_surface_get_stride(surface);
        jpeg_write_scanlines(&info, &row, 1);
    }
    jpeg_finish_compress(&info);
    jpeg_destroy_compress(&info);
}

cairo_surface_t* loadJpeg(const std::string& name) {
    File in(name, "rb");
    jpeg_decompress_struct info;
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    errors.error_exit = jpegFailed;
    jpeg_create_decompress(&info);
    jpeg_stdio_src(&info, in.file);
    jpeg_read_header(&info, TRUE);
    info.out_color_space = JCS_EXT_BGRA;
    jpeg_start_decompress(&info);
    auto* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, info.output_width, info.output_height);
    while (info.output_scanline < info.output_height) {
        JSAMPROW row = cairo_image_surface_get_data(surface) +
                       size_t(info.output_scanline) * cairo_image_surface_get_stride(surface);
        jpeg_read_scanlines(&info, &row, 1);
    }
    jpeg_finish_decompress(&info);
    jpeg_destroy_decompress(&info);
    cairo_surface_mark_dirty(surface);
    return surface;
}
} // namespace

Paint::Paint(cairo_pattern_t* pattern)
    : pattern_(pattern, cairo_pattern_destroy) {}
Paint::Paint(Colour c)
    : Paint(cairo_pattern_create_rgba(c.r, c.g, c.b, c.a)) {}

Paint Paint::linear(Point from, Point to, const std::vector<Stop>& stops) {
    return Paint(withStops(cairo_pattern_create_linear(from.x, from.y, to.x, to.y), stops));
}
Paint Paint::vertical(double top, double bottom, Colour above, Colour below) {
    return linear({0, top}, {0, bottom}, {{0, above}, {1, below}});
}
Paint Paint::radial(Point centre, double radius, const std::vector<Stop>& stops) {
    return Paint(
        withStops(cairo_pattern_create_radial(centre.x, centre.y, 0, centre.x, centre.y, radius), stops));
}
Paint Paint::metal(double top, double bottom, Colour c) {
    return linear({0, top}, {0, bottom},
                  {{0, c.lighter(0.62)},
                   {0.3, c},
                   {0.52, c.darker(0.42)},
                   {0.64, c.darker(0.12)},
                   {0.82, c.lighter(0.34)},
                   {1, c.darker(0.5)}});
}

Paint Paint::wood(double x, double y) {
    return Paint(tilePattern(woodTile(), x, y));
}
Paint Paint::paper(double x, double y) {
    return Paint(tilePattern(paperTile(), x, y));
}
Paint Paint::silk(double x, double y) {
    return Paint(tilePattern(silkTile(), x, y));
}

Paint Paint::hide(Colour colour, double x, double y) {
    constexpr int Size = 256;
    auto* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, Size, Size);
    cairo_t* cr = cairo_create(surface);
    setColour(cr, colour);
    cairo_paint(cr);
    cairo_pattern_t* patches = tilePattern(hideTile(), x, y);
    cairo_set_operator(cr, CAIRO_OPERATOR_ATOP);
    cairo_set_source(cr, patches);
    cairo_paint(cr);
    cairo_pattern_destroy(patches);
    cairo_destroy(cr);
    cairo_pattern_t* pattern = cairo_pattern_create_for_surface(surface);
    cairo_surface_destroy(surface);
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REFLECT);
    return Paint(pattern);
}

Canvas::Canvas(cairo_surface_t* surface)
    : width_(cairo_image_surface_get_width(surface))
    , height_(cairo_image_surface_get_height(surface))
    , surface_(surface)
    , cr_(cairo_create(surface)) {
    cairo_set_line_join(cr_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr_, CAIRO_LINE_CAP_ROUND);
}

Canvas::Canvas(int width, int height)
    : Canvas(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {}

Canvas::~Canvas() {
    if (cr_) cairo_destroy(cr_);
    if (surface_) cairo_surface_destroy(surface_);
}

Canvas::Canvas(Canvas&& o) noexcept
    : width_(o.width_)
    , height_(o.height_)
    , surface_(std::exchange(o.surface_, nullptr))
    , cr_(std::exchange(o.cr_, nullptr)) {}

Canvas& Canvas::operator=(Canvas&& o) noexcept {
    std::swap(width_, o.width_);
    std::swap(height_, o.height_);
    std::swap(surface_, o.surface_);
    std::swap(cr_, o.cr_);
    return *this;
}

Canvas Canvas::load(const std::string& name) {
    unsigned char first = 0;
    if (File in(name, "rb"); std::fread(&first, 1, 1, in.file) != 1)
        throw std::runtime_error("empty file " + name);
    if (first == 0xff) return Canvas(loadJpeg(name));
    cairo_surface_t* read = cairo_image_surface_create_from_png(name.c_str());
    if (cairo_surface_status(read) != CAIRO_STATUS_SUCCESS) throw std::runtime_error("cannot read " + name);
    // Pictures without opacity arrive in another format.
    Canvas canvas(cairo_image_surface_get_width(read), cairo_image_surface_get_height(read));
    cairo_set_source_surface(canvas.cr_, read, 0, 0);
    cairo_paint(canvas.cr_);
    cairo_surface_destroy(read);
    return canvas;
}

Path Canvas::whole() const {
    return Path().rect(0, 0, width_, height_);
}

Box Canvas::drawn() const {
    cairo_surface_flush(surface_);
    const unsigned char* data = cairo_image_surface_get_data(surface_);
    int stride = cairo_image_surface_get_stride(surface_), left = width_, right = -1, top = height_,
        bottom = -1;
    for (int y = 0; y < height_; y++)
        for (int x = 0; x < width_; x++)
            if (data[size_t(y) * stride + x * 4 + 3] > 2)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = y;
    if (right < 0) return {};
    return {double(left), double(top), double(right + 1 - left), double(bottom + 1 - top)};
}

void Canvas::fill(const Path& path, const Paint& paint) {
    cairo_new_path(cr_);
    path.trace(cr_);
    // Even-odd, so that a part within another is a hole whichever way it runs.
    cairo_set_fill_rule(cr_, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_set_source(cr_, paint.pattern());
    cairo_fill(cr_);
}

void Canvas::stroke(const Path& path, const Paint& paint, double width) {
    cairo_new_path(cr_);
    path.trace(cr_);
    cairo_set_source(cr_, paint.pattern());
    cairo_set_line_width(cr_, width);
    cairo_stroke(cr_);
}

void Canvas::text(const std::string& text, double x, double y, const TextStyle& style) {
    Path letters = Path::text(text, style.size, style.bold).moved(x, y);
    if (style.glow.a > 0) glow(letters, style.glow, style.glowRadius);
    if (style.rimWidth > 0) stroke(letters, style.rim, style.rimWidth);
    // Overlapping strokes of a sign must not cut holes into each other.
    cairo_new_path(cr_);
    letters.trace(cr_);
    cairo_set_fill_rule(cr_, CAIRO_FILL_RULE_WINDING);
    cairo_set_source(cr_, style.fill.pattern());
    cairo_fill(cr_);
}

void Canvas::erase(const Path& path) {
    cairo_set_operator(cr_, CAIRO_OPERATOR_CLEAR);
    fill(path, palette::black);
    cairo_set_operator(cr_, CAIRO_OPERATOR_OVER);
}

// Opacity of an outline as it falls on the pixels, with room around it for a blur.
struct Canvas::Mask {
    cairo_surface_t* surface;
    double x, y;
    explicit Mask(cairo_surface_t* s, double x, double y)
        : surface(s)
        , x(x)
        , y(y) {}
    Mask(Mask&& o) noexcept
        : surface(std::exchange(o.surface, nullptr))
        , x(o.x)
        , y(o.y) {}
    ~Mask() {
        if (surface) cairo_surface_destroy(surface);
    }
};

Canvas::Mask Canvas::mask(const Path& path, double margin) const {
    cairo_matrix_t matrix;
    cairo_get_matrix(cr_, &matrix);
    cairo_t* cr = cr_;
    cairo_new_path(cr);
    path.trace(cr);
    cairo_save(cr);
    cairo_identity_matrix(cr);
    double x1, y1, x2, y2;
    cairo_path_extents(cr, &x1, &y1, &x2, &y2);
    cairo_restore(cr);
    cairo_new_path(cr);
    x1 = std::floor(std::max(x1, -margin) - margin), y1 = std::floor(std::max(y1, -margin) - margin);
    x2 = std::ceil(std::min(x2, width_ + margin) + margin),
    y2 = std::ceil(std::min(y2, height_ + margin) + margin);
    int w = std::max(1, int(x2 - x1)), h = std::max(1, int(y2 - y1));
    Mask mask(cairo_image_surface_create(CAIRO_FORMAT_A8, w, h), x1, y1);
    cairo_t* into = cairo_create(mask.surface);
    cairo_translate(into, -x1, -y1);
    cairo_transform(into, &matrix);
    path.trace(into);
    cairo_set_fill_rule(into, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_fill(into);
    cairo_destroy(into);
    return mask;
}

void Canvas::paintMask(const Mask& mask, double dx, double dy, Colour colour) {
    cairo_save(cr_);
    cairo_identity_matrix(cr_);
    setColour(cr_, colour);
    cairo_mask_surface(cr_, mask.surface, mask.x + dx, mask.y + dy);
    cairo_restore(cr_);
}

double Canvas::unit() const {
    cairo_matrix_t m;
    cairo_get_matrix(cr_, &m);
    return std::sqrt(std::fabs(m.xx * m.yy - m.xy * m.yx));
}

void Canvas::shadow(const Path& path, double blur, double dy, Colour colour) {
    blur *= unit(), dy *= unit();
    Mask soft = mask(path, blur * 2 + 2);
    blurSurface(soft.surface, blur);
    paintMask(soft, 0, dy, colour);
}

void Canvas::glow(const Path& path, Colour colour, double radius, double strength) {
    radius *= unit();
    Mask soft = mask(path, radius * 2 + 2);
    blurSurface(soft.surface, radius);
    for (; strength > 0; strength -= 1) paintMask(soft, 0, 0, colour.with(colour.a * std::min(1.0, strength)));
}

void Canvas::innerShadow(const Path& path, double blur, double dy, Colour colour) {
    blur *= unit(), dy *= unit();
    Mask soft = mask(path, blur * 2 + std::fabs(dy) + 2);
    // Shade falls in from all that is outside.
    cairo_t* into = cairo_create(soft.surface);
    cairo_set_operator(into, CAIRO_OPERATOR_XOR);
    cairo_paint(into);
    cairo_destroy(into);
    blurSurface(soft.surface, blur);
    push();
    clip(path);
    paintMask(soft, 0, dy, colour);
    pop();
}

void Canvas::relief(const Path& path, double depth, double strength) {
    double soft = std::max(1.0, std::fabs(depth));
    innerShadow(path, soft, depth, Colour{1, 0.86, 0.62, strength});
    innerShadow(path, soft, -depth, palette::black.with(strength));
}

void Canvas::push() {
    cairo_save(cr_);
}
void Canvas::pop() {
    cairo_restore(cr_);
}
void Canvas::move(double x, double y) {
    cairo_translate(cr_, x, y);
}
void Canvas::turn(double degrees) {
    cairo_rotate(cr_, degrees * Pi / 180);
}
void Canvas::scale(double x, double y) {
    cairo_scale(cr_, x, y);
}

void Canvas::clip(const Path& path) {
    cairo_new_path(cr_);
    path.trace(cr_);
    cairo_set_fill_rule(cr_, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_clip(cr_);
}

void Canvas::draw(const Canvas& other, double x, double y, double scale, double opacity) {
    cairo_save(cr_);
    cairo_translate(cr_, x, y);
    cairo_scale(cr_, scale, scale);
    cairo_set_source_surface(cr_, other.surface_, 0, 0);
    cairo_pattern_set_filter(cairo_get_source(cr_), CAIRO_FILTER_GOOD);
    cairo_paint_with_alpha(cr_, opacity);
    cairo_restore(cr_);
}

void Canvas::addLight(const Canvas& other, double x, double y, double scale, double opacity) {
    cairo_set_operator(cr_, CAIRO_OPERATOR_ADD);
    draw(other, x, y, scale, opacity);
    cairo_set_operator(cr_, CAIRO_OPERATOR_OVER);
}

void Canvas::blur(double radius) {
    blurSurface(surface_, radius);
}

void Canvas::fade(double opacity) {
    shade([=](int, int, Colour c) { return c.with(c.a * opacity); });
}

void Canvas::grey(double part) {
    shade([=](int, int, Colour c) {
        double light = 0.3 * c.r + 0.59 * c.g + 0.11 * c.b;
        return c.mix({light, light, light, c.a}, part);
    });
}

void Canvas::tint(Colour colour, double part) {
    shade([=](int, int, Colour c) { return c.mix(colour.with(c.a), part); });
}

void Canvas::brighten(double factor) {
    shade([=](int, int, Colour c) { return Colour{c.r * factor, c.g * factor, c.b * factor, c.a}; });
}

void Canvas::grain(double amount, uint64_t seed) {
    Random random(seed);
    shade([&](int, int, Colour c) {
        double d = amount * (random.unit() + random.unit() - 1);
        return Colour{c.r + d, c.g + d, c.b + d, c.a};
    });
}

void Canvas::shade(const std::function<Colour(int, int, Colour)>& change) {
    cairo_surface_flush(surface_);
    unsigned char* data = cairo_image_surface_get_data(surface_);
    int stride = cairo_image_surface_get_stride(surface_);
    for (int y = 0; y < height_; y++) {
        auto* row = reinterpret_cast<uint32_t*>(data + size_t(y) * stride);
        for (int x = 0; x < width_; x++) row[x] = pack(change(x, y, unpack(row[x])));
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::save(const std::string& name) const {
    cairo_surface_flush(surface_);
    saveWhole(name, [&](const std::string& part) {
        if (name.ends_with(".jpg"))
            saveJpeg(surface_, part);
        else if (cairo_surface_write_to_png(surface_, part.c_str()) != CAIRO_STATUS_SUCCESS)
            throw std::runtime_error("cannot write " + name);
    });
}
