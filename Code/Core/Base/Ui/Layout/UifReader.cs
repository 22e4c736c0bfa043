/*
 * Turns the bytes of a layout file into a tree of UifNode records. Read checks the header, then
 * ReadNode and ReadChildren call each other, depth first, with one Cursor passed by ref, so that
 * each value starts where the last one ended. The cursor checks every length against the bytes
 * left and keeps the path of the open controls for its messages. A fault throws, so no partial
 * tree is returned. Values must be taken in the order in which UifWriter puts them down.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Reads a layout file. Nothing in it is trusted: a damaged one is refused as a whole.</summary>
public static class UifReader
{
    /// <exception cref="Q7RuntimeError">The bytes are no layout; the message tells what is wrong, and with which control.</exception>
    public static UifNode Read(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith(UifFormat.Magic))
            throw new Q7RuntimeError("it is no layout file");
        var cursor = new Cursor(file[UifFormat.Magic.Length..]);
        var version = cursor.Get<ushort>();
        var nodeVersion = cursor.Get<ushort>();
        if (version != UifFormat.Version || nodeVersion != UifFormat.NodeVersion)
            throw new Q7RuntimeError($"version {version}.{nodeVersion} is unknown");

        var root = ReadNode(ref cursor, depth: 1);
        return cursor.Left == 0 ? root : throw cursor.Error($"{cursor.Left} bytes follow the last control");
    }

    private static UifNode ReadNode(ref Cursor cursor, int depth)
    {
        // Tested before anything is read, so nested data cannot drive the recursion past 32
        // levels; the root counts as 1.
        if (depth > UifFormat.MaxDepth)
            throw cursor.Error($"controls lie more than {UifFormat.MaxDepth} deep in each other");
        var type = (UiNodeType)cursor.Get<byte>();
        var id = cursor.Text();
        // From here on errors name this control; a fault in its type or id is still reported under
        // its parent.
        cursor.Enter(id, type);
        // The initialisers run in the order of the file.
        var node = new UifNode
        {
            Type = type,
            Id = id,
            ToolTip = cursor.Text(),
            ToolTipColor = cursor.Get<uint>(),
            Region = cursor.Rectangle(),
            Movable = cursor.Rectangle(),
            Style = cursor.Get<uint>(),
            Reserved = cursor.Get<int>(),
            Visible = cursor.Get<byte>() != 0,
            OpenSound = cursor.Text(),
            CloseSound = cursor.Text(),
            Payload = cursor.Payload(type),
            Children = ReadChildren(ref cursor, depth),
        };
        cursor.Leave();
        return node;
    }

    private static UifNode[] ReadChildren(ref Cursor cursor, int depth)
    {
        int count = cursor.Get<ushort>();
        // Each child takes at least 66 bytes, so a false count is refused before the array is
        // allocated: with 150 bytes left, 150 / 66 = 2, and a count of 3 throws.
        if (count > UifFormat.MaxChildren || count > cursor.Left / UifFormat.SmallestNode)
            throw cursor.Error($"{count} children cannot be in the {cursor.Left} bytes left");
        var children = new UifNode[count];
        for (var i = 0; i < count; i++)
            children[i] = ReadNode(ref cursor, depth + 1);
        return children;
    }

    // Takes values one after the other and refuses what goes past the end.
    private ref struct Cursor(ReadOnlySpan<byte> data)
    {
        /// <summary>
        /// Ids of the controls being read, innermost on top. A throw skips Leave, which does no
        /// harm as the whole read ends there.
        /// </summary>
        private readonly Stack<string> _path = new();
        private ReadOnlySpan<byte> _data = data;

        public readonly int Left => _data.Length;

        public readonly void Enter(string id, UiNodeType type) => _path.Push(id.Length > 0 ? id : type.ToString());

        public readonly void Leave() => _path.Pop();

        /// <summary>
        /// A stack lists its newest entry first; reversed, the path runs from the root down, as in
        /// "root/list/row: fault".
        /// </summary>
        public readonly Q7RuntimeError Error(string fault) =>
            new(_path.Count == 0 ? fault : $"{string.Join('/', _path.Reverse())}: {fault}");

        public T Get<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>(), "a number"));

        public string Text()
        {
            // The length counts encoded bytes, not characters, and is read before Take moves on
            // over the text itself.
            var bytes = Take(Get<int>(), "a text");
            return bytes.IsEmpty ? "" : ClientCodePage.ToUnicodeString(Utilities.Enc.GetString(bytes));
        }

        public _RECT Rectangle() => new(Coordinate(), Coordinate(), Coordinate(), Coordinate());

        public UifPayload? Payload(UiNodeType type)
        {
            int size = Get<ushort>();
            if (size == 0)
                return null;
            // Read as if the file ended with it, so that it cannot run into what follows.
            var payload = Take(size, "what it has of its own");
            // Take has already moved past the payload, so this is where the child count starts.
            // Putting it back later also skips payload bytes that the kind did not use.
            var rest = _data;
            _data = payload;
            // Arguments are evaluated from left to right, so their order here is the order in the
            // file. Kinds without a case give null, whatever their payload holds.
            UifPayload? read = type switch
            {
                UiNodeType.String => new UifText(Text(), Font()),
                UiNodeType.Image or UiNodeType.Icon => new UifImage(Text(), Part(), Get<uint>(), Rate()),
                UiNodeType.Button => new UifButton(Text(), Text()),
                UiNodeType.Edit => new UifEdit(Get<int>()),
                UiNodeType.Area => new UifArea(Get<int>()),
                UiNodeType.List => Font(),
                UiNodeType.Progress or UiNodeType.TrackBar or UiNodeType.ScrollBar =>
                    new UifRange(Get<int>(), Get<int>(), Get<int>(), Get<int>(), Get<int>()),
                _ => null,
            };
            _data = rest;
            return read;
        }

        private ReadOnlySpan<byte> Take(int length, string what)
        {
            // As uint a negative length becomes huge, -1 being 4294967295, so one comparison
            // refuses both negative and overlong sizes.
            if ((uint)length > (uint)_data.Length)
                throw Error($"{what} takes {length} bytes, {_data.Length} are left");
            var taken = _data[..length];
            _data = _data[length..];
            return taken;
        }

        private UifFont Font()
        {
            var face = Text();
            var height = Get<short>();
            if (height is < 1 or > UifFormat.MaxFontHeight)
                throw Error($"a font cannot be {height} points high");
            return new UifFont(face, height, Get<byte>(), Get<uint>());
        }

        private int Coordinate()
        {
            var value = Get<int>();
            return value is >= -UifFormat.MaxCoordinate and <= UifFormat.MaxCoordinate ? value : throw Error($"{value} lies off every screen");
        }

        private __FLOAT_RECT Part()
        {
            var part = new __FLOAT_RECT(Get<float>(), Get<float>(), Get<float>(), Get<float>());
            // One NaN or infinity makes the sum non-finite, so a single test covers all four;
            // finite values whose sum overflows are refused too.
            return float.IsFinite(part.left + part.top + part.right + part.bottom) ? part : throw Error("its part of the texture is not a number");
        }

        private float Rate()
        {
            var value = Get<float>();
            // NaN fails both comparisons and is therefore refused as well.
            return value is >= 0 and <= UifFormat.MaxFramesPerSecond ? value : throw Error($"it cannot show {value} frames a second");
        }
    }
}
