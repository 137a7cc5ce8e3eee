/*
 * Turns a painter's vertices and runs into OpenGL calls through Rlgl. Draw first copies all
 * vertices into pages of buffers, then walks the runs in order and changes program, camera,
 * material, clip and texture where a run differs from the one before. Textures reach the card in
 * two ways: content pictures piece by piece through the public Upload, which makes them Ready at
 * the last piece, and textures with Pixels of their own when they are bound. GpuId 0 means that a
 * texture has nothing on the card yet.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>
/// Draws the painter's quads with the window library's low level: one upload a frame, one call a run.
/// Its immediate mode costs several times as much and mixes up values set between two pictures.
/// </summary>
internal sealed unsafe class RaylibGpu : Gpu
{
    // indices have 16 bits: a page is as many quads as they can reach
    private const int PageQuads = 16384;

    private readonly record struct Page(uint Array, uint Buffer);

    private readonly List<Page> pages = [];
    private readonly Dictionary<ShaderProgram, Compiled> programs = [];
    private readonly IdlePictures idle = new();
    /// <summary>
    /// One index buffer serves all pages, since each numbers its vertices from 0; it is made with
    /// the first page.
    /// </summary>
    private uint indices;

    public override void Draw(Painter painter, DrawList list)
    {
        // Textures of this frame are marked before the idle ones take their step; those of
        // materials are marked later, in Compiled.Set.
        foreach (ref readonly var run in painter.Runs) IdlePictures.Use(run.Texture);
        idle.Step();
        BundlePixels.HandOver(this, all: Time.Frame <= 1 || Time.SceneNow == 0);
        // the library's own batch is never used, but it owns the state that we change
        Rlgl.DrawRenderBatchActive();
        // The order of the runs alone decides what covers what.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Clear();
        Upload(painter.Vertices);
        Compiled? program = null;
        Camera? camera = null;
        Material? material = null;
        int clip = 0;
        foreach (ref readonly var run in painter.Runs)
        {
            // A picture still on its way is left out of this frame. Skipping comes before any
            // change of state, so the variables above still describe what the card has.
            if (!run.Texture.Ready) continue;
            var wanted = run.Material?.Program ?? ShaderProgram.Plain;
            if (program?.Source != wanted)
            {
                program = Compile(wanted);
                // first the blending: a change of it ends the program in use
                SetBlend(wanted.Blend);
                Rlgl.EnableShader(program.Id);
                program.Set("time", [(float)Time.SceneNow]);
                // Uniform values belong to a program, so the new one must be given camera and
                // material again, even if they are the same as before. The clip is state of the
                // card and stays.
                camera = null;
                material = null;
            }
            if (camera != run.Camera)
            {
                camera = run.Camera;
                var view = camera.View;
                // Centre and half the size: a view 16 wide gives 8, so dividing the distance from
                // the centre by it yields -1 to 1.
                program.Set("view", [view.Centre.X, view.Centre.Y, view.Width / 2, view.Height / 2]);
                program.Set("screen", [Screen.Size.X, Screen.Size.Y]);
            }
            if (run.Material != null && material != run.Material) program.Set(material = run.Material);
            // Needs the run's camera, because the clip area is in world units.
            if (clip != run.Clip) Clip(clip = run.Clip, list, camera);
            // Comes after the material, whose textures leave another slot active; Bind goes back
            // to slot 0.
            Bind(run.Texture, program);
            DrawQuads(run.FirstQuad, run.Quads);
        }
        // A scissor left on would also limit the clearing of the next frame.
        if (clip != 0) Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        SetBlend(Blend.Alpha);
    }

    /// <summary>Many are looked up and never seen: they are fetched when they are drawn.</summary>
    public override void Prepare(Texture texture)
    {
        texture.Ready = false;
        texture.Away = true;
    }

    /// <summary>
    /// The first piece reserves memory for all levels, without content. Filters and the idle list
    /// wait for the last piece, so IsLast must come when all others are in.
    /// </summary>
    public override void Upload(Texture texture, in PixelPiece piece)
    {
        if (texture.GpuId == 0) texture.GpuId = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, texture.Levels);
        Rlgl.EnableTexture(texture.GpuId);
        OpenGl.FillRows(piece);
        texture.Ready = piece.IsLast;
        if (!texture.Ready) return;
        SetFilters(texture);
        idle.Add(texture);
    }

    public override void Release(Texture texture)
    {
        if (texture.GpuId != 0) Rlgl.UnloadTexture(texture.GpuId);
        // Back to 0, so that a second Release does nothing and a later Upload reserves memory
        // anew.
        texture.GpuId = 0;
    }

    public override void ForgetUnseen() => idle.Hurry();

    public override void Wrap(Texture texture)
    {
        // Nothing to tell yet: SetFilters calls this again once the texture is on the card.
        if (texture.GpuId == 0) return;
        int wrap = texture.Repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(texture.GpuId, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(texture.GpuId, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    public override byte[]? Capture()
    {
        int width = (int)Screen.Size.X, height = (int)Screen.Size.Y;
        byte* rows = Rlgl.ReadScreenPixels(width, height);
        if (rows == null) return null;
        var pixels = new byte[width * height * 4];
        Marshal.Copy((nint)rows, pixels, 0, pixels.Length);
        // The library allocated the rows, so it must free them, after the copy is made.
        Raylib.MemFree(rows);
        // The library hands out the top row first, while callers expect the bottom one first.
        return Texture.Flipped(pixels, width * 4);
    }

    private static void Clear()
    {
        var colour = Camera.Background;
        Rlgl.ClearColor((byte)(colour.R * 255), (byte)(colour.G * 255), (byte)(colour.B * 255), 255);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// Splits the vertices into pages of 65536, four to a quad: 20000 quads are 80000 vertices,
    /// 65536 in page 0 and 14464 in page 1. Pages are added when needed and kept for later frames.
    /// </summary>
    private void Upload(ReadOnlySpan<Vertex> vertices)
    {
        for (int page = 0; vertices.Length > 0; page++)
        {
            if (page == pages.Count) pages.Add(NewPage());
            var part = vertices[..Math.Min(vertices.Length, PageQuads * 4)];
            fixed (Vertex* data = part) Rlgl.UpdateVertexBuffer(pages[page].Buffer, data, part.Length * sizeof(Vertex), 0);
            vertices = vertices[part.Length..];
        }
    }

    /// <summary>
    /// A run may cross pages and then takes one call for each: first 16380 and count 10 draw 4
    /// quads at the end of page 0 and 6 at the start of page 1. Offsets count indices, six to a
    /// quad.
    /// </summary>
    private void DrawQuads(int first, int count)
    {
        while (count > 0)
        {
            int page = first / PageQuads, start = first % PageQuads, part = Math.Min(count, PageQuads - start);
            Rlgl.EnableVertexArray(pages[page].Array);
            Rlgl.DrawVertexArrayElements(start * 6, part * 6, null);
            first = first + part;
            count = count - part;
        }
    }

    private Page NewPage()
    {
        uint array = Rlgl.LoadVertexArray();
        // The array records the attributes and the index buffer set while it is bound, so Draw
        // needs to bind just the array.
        Rlgl.EnableVertexArray(array);
        uint buffer = Rlgl.LoadVertexBuffer(null, PageQuads * 4 * sizeof(Vertex), true);
        // Offsets and types must match the fields of Vertex, and the numbers 0 to 3 the inputs of
        // the shaders. Normalised bytes arrive as 0 to 1.
        Attribute(0, 2, Rlgl.FLOAT, false, 0);
        Attribute(1, 2, Rlgl.FLOAT, false, 8);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, 20);
        if (indices == 0) indices = LoadIndices();
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.DisableVertexArray();
        return new Page(array, buffer);

        static void Attribute(uint index, int parts, int type, bool normalised, int offset)
        {
            Rlgl.SetVertexAttribute(index, parts, type, normalised, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    private static uint LoadIndices()
    {
        var corners = new ushort[PageQuads * 6];
        ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
        // Two triangles a quad: quad 1 gets 4, 5, 6 and 4, 6, 7. The last index is 16383 * 4 + 3 =
        // 65535, the highest a ushort holds.
        for (int i = 0; i < corners.Length; i++) corners[i] = (ushort)(i / 6 * 4 + order[i % 6]);
        fixed (ushort* data = corners) return Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), false);
    }

    private static void SetBlend(Blend blend)
    {
        const int destinationColour = 0x0306, sourceColour = 0x0300, add = 0x8006;
        if (blend == Blend.Alpha) Rlgl.SetBlendMode(BlendMode.Alpha);
        else
        {
            // Source times destination, added to itself: twice the product. A source of 0.5 leaves
            // a destination of 0.8 as it is, darker ones darken and brighter ones brighten.
            Rlgl.SetBlendFactors(destinationColour, sourceColour, add);
            Rlgl.SetBlendMode(BlendMode.Custom);
        }
    }

    private static void Clip(int index, DrawList list, Camera camera)
    {
        if (index == 0) { Rlgl.DisableScissorTest(); return; }
        var area = list.Clips[index];
        var low = camera.WorldToScreen(new(area.X, area.Y));
        var high = camera.WorldToScreen(new(area.Right, area.Top));
        int x = (int)MathF.Round(low.X), y = (int)MathF.Round(low.Y);
        Rlgl.EnableScissorTest();
        // The size is taken between rounded corners, so areas that touch share an edge: 10.4 to
        // 20.6 becomes 10 to 21, 11 wide. OpenGL refuses negative sizes, hence the 0.
        Rlgl.Scissor(x, y, Math.Max(0, (int)MathF.Round(high.X) - x), Math.Max(0, (int)MathF.Round(high.Y) - y));
    }

    private static void Bind(Texture texture, Compiled program)
    {
        if (texture.TakeChange()) Upload(texture);
        else if (texture.ChangedRows.Count > 0) UploadRows(texture);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(texture.GpuId);
        // The size of one texel stays in the program, so it is sent again just when it differs
        // from the last one there. The fields start at 0, which no texture matches.
        if (program.PixelX == 1f / texture.Width && program.PixelY == 1f / texture.Height) return;
        program.PixelX = 1f / texture.Width;
        program.PixelY = 1f / texture.Height;
        program.Set("pixel", [program.PixelX, program.PixelY]);
    }

    private static void Upload(Texture texture)
    {
        // Content pictures have no Pixels here; their rows come in pieces.
        if (texture.Pixels == null) return;
        var format = FormatOf(texture);
        fixed (byte* data = texture.Pixels)
        {
            if (texture.GpuId != 0) Rlgl.UpdateTexture(texture.GpuId, 0, 0, texture.Width, texture.Height, format, data);
            else texture.GpuId = Rlgl.LoadTexture(data, texture.Width, texture.Height, format, 1);
        }
        if (texture.IsCoverage)
        {
            // ReadAsAlpha works on whatever texture is bound.
            Rlgl.EnableTexture(texture.GpuId);
            OpenGl.ReadAsAlpha();
        }
        if (texture.Mipmaps)
        {
            int levels = 1;
            // The smaller copies are computed from the full picture, so it must be on the card by
            // now.
            Rlgl.GenTextureMipmaps(texture.GpuId, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }
        SetFilters(texture);
    }

    private static void SetFilters(Texture texture)
    {
        // Goes through Current because this method is static; the base class's Wrap does nothing.
        Gpu.Current.Wrap(texture);
        Rlgl.TextureParameters(texture.GpuId, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture.GpuId, Rlgl.TEXTURE_MIN_FILTER, texture.Mipmaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);
    }

    private static void UploadRows(Texture texture)
    {
        var (first, count) = texture.ChangedRows;
        texture.ChangedRows = default;
        var format = FormatOf(texture);
        // Length / Height is the bytes in a row, for either format: a grey picture of 256x64 has
        // 256, so row 10 starts at byte 2560.
        fixed (byte* data = texture.Pixels)
            Rlgl.UpdateTexture(texture.GpuId, 0, first, texture.Width, count, format, data + texture.Pixels!.Length / texture.Height * first);
    }

    private static PixelFormat FormatOf(Texture texture) => texture.IsCoverage ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8;

    private Compiled Compile(ShaderProgram source)
    {
        if (programs.TryGetValue(source, out var program)) return program;
        using var vertex = source.Vertex.ToUtf8Buffer();
        using var fragment = source.Fragment.ToUtf8Buffer();
        uint id = Rlgl.LoadShaderCode(vertex.AsPointer(), fragment.AsPointer());
        if (id == 0) Log.Error($"The program {source.Name} was refused by the graphics card");
        // Kept whatever the id is, so a refused program is not compiled and logged again each
        // frame.
        return programs[source] = new Compiled(source, id);
    }

    /// <summary>A program on the graphics card, with the places of its values.</summary>
    private sealed class Compiled(ShaderProgram source, uint id)
    {
        private readonly Dictionary<string, int> places = [];

        public ShaderProgram Source => source;
        public uint Id => id;
        public float PixelX, PixelY;

        public void Set(string name, ReadOnlySpan<float> value)
        {
            int place = Place(name);
            // OpenGL gives -1 for a name the program lacks or does not use, and such values are
            // passed over. Place remembers the -1 too.
            if (place < 0) return;
            var type = value.Length switch
            {
                1 => ShaderUniformDataType.Float,
                2 => ShaderUniformDataType.Vec2,
                3 => ShaderUniformDataType.Vec3,
                _ => ShaderUniformDataType.Vec4,
            };
            // Longer values are arrays of Vec4: 8 floats make 2. For 1 to 3 floats the division
            // gives 0, so the count is raised to 1.
            fixed (float* data = value) Rlgl.SetUniform(place, data, (int)type, Math.Max(1, value.Length / 4));
        }

        public void Set(Material material)
        {
            foreach (var (name, value) in material.Values) Set(name, value);
            if (material.Textures == null) return;
            // Slot 0 belongs to the run's own texture. A slot is used up even when the program
            // does not know the name.
            int slot = 1;
            foreach (var (name, texture) in material.Textures)
            {
                IdlePictures.Use(texture);
                if (texture.TakeChange()) Upload(texture);
                Rlgl.ActiveTextureSlot(slot);
                Rlgl.EnableTexture(texture.GpuId);
                int place = Place(name);
                if (place >= 0) Rlgl.SetUniform(place, &slot, (int)ShaderUniformDataType.Int, 1);
                slot++;
            }
        }

        private int Place(string name)
        {
            if (places.TryGetValue(name, out int place)) return place;
            using var text = name.ToAnsiBuffer();
            return places[name] = Rlgl.GetLocationUniform(id, text.AsPointer());
        }
    }
}
