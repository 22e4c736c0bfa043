using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// Has Wayland tell when it is a mouse that moves the pointer, and no hand that sends places. The window library hears of that too, but keeps it to itself
/// until it holds the pointer.
/// </summary>
internal static unsafe partial class WaylandMouse
{
    [StructLayout(LayoutKind.Sequential)]
    private struct Kind
    {
        public byte* Name;
        public int Version, RequestCount;
        public Message* Requests;
        public int EventCount;
        public Message* Events;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Message
    {
        public byte* Name, Arguments;
        public Kind** Kinds;
    }

    private const string Library = "libwayland-client.so.0";

    // What is asked of the display, the registry, the seat and the manager, by its number there
    private const uint GetRegistry = 1, Bind = 0, GetPointer = 0, GetMovement = 1;

    private const uint HasPointer = 1;

    // Who listens has an address for each thing that is told. Wayland keeps that of the list, so it must not move.
    private static readonly nint[] OfRegistry = GC.AllocateArray<nint>(2, pinned: true);
    private static readonly nint[] OfSeat = GC.AllocateArray<nint>(1, pinned: true);
    private static readonly nint[] OfMovement = GC.AllocateArray<nint>(1, pinned: true);

    // In the order in which they are made: each comes from those before.
    private static nint registry, seat, manager, pointer, movement;

    // What the library describes itself, and what it does not know
    private static Kind* registryKind, seatKind, pointerKind;
    private static Kind* managerKind, movementKind;

    /// <summary>Whether there is a mouse, and Wayland tells of it.</summary>
    internal static bool IsHeard => movement != 0;

    /// <summary>Begins to listen. What there is, Wayland tells when the window is pumped.</summary>
    internal static void Open(nint display)
    {
        if (display == 0 || !NativeLibrary.TryLoad(Library, out var library))
            return;
        registryKind = Known("wl_registry_interface");
        seatKind = Known("wl_seat_interface");
        pointerKind = Known("wl_pointer_interface");
        if (managerKind == null)
            Describe();
        registry = Ask(display, GetRegistry, registryKind, 0);
        Listen(registry, OfRegistry);

        Kind* Known(string name) => (Kind*)NativeLibrary.GetExport(library, name);
    }

    internal static void Close()
    {
        Forget(ref movement);
        Forget(ref pointer);
        Forget(ref manager);
        Forget(ref seat);
        Forget(ref registry);
    }

    private static void Describe()
    {
        OfRegistry[0] = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, byte*, uint, void>)&Find;
        OfRegistry[1] = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&Pass;
        OfSeat[0] = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&Equip;
        OfMovement[0] = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, uint, int, int, int, int, void>)&Move;

        var kinds = (Kind*)NativeMemory.AllocZeroed(2, (nuint)sizeof(Kind));
        var messages = (Message*)NativeMemory.AllocZeroed(4, (nuint)sizeof(Message));
        var none = (Kind**)NativeMemory.AllocZeroed(6, (nuint)sizeof(Kind*));
        var made = (Kind**)NativeMemory.AllocZeroed(2, (nuint)sizeof(Kind*));
        managerKind = kinds;
        movementKind = kinds + 1;
        made[0] = movementKind;
        made[1] = pointerKind;
        messages[0] = new Message { Name = Text("destroy"u8), Arguments = Text(""u8), Kinds = none };
        messages[1] = new Message { Name = Text("get_relative_pointer"u8), Arguments = Text("no"u8), Kinds = made };
        messages[2] = messages[0];
        messages[3] = new Message { Name = Text("relative_motion"u8), Arguments = Text("uuffff"u8), Kinds = none };
        *managerKind = new Kind { Name = Text("zwp_relative_pointer_manager_v1"u8), Version = 1, RequestCount = 2, Requests = messages };
        *movementKind = new Kind { Name = Text("zwp_relative_pointer_v1"u8), Version = 1, RequestCount = 1, Requests = messages + 2, EventCount = 1, Events = messages + 3 };

        // Such literals stay where they are, and end with a zero.
        static byte* Text(ReadOnlySpan<byte> literal) => (byte*)Unsafe.AsPointer(ref MemoryMarshal.GetReference(literal));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Find(nint data, nint from, uint number, byte* name, uint version)
    {
        var what = MemoryMarshal.CreateReadOnlySpanFromNullTerminated(name);
        if (seat == 0 && what.SequenceEqual("wl_seat"u8))
        {
            seat = Ask(registry, Bind, seatKind, (nint)number, (nint)name, 1, 0);
            Listen(seat, OfSeat);
        }
        else if (manager == 0 && what.SequenceEqual("zwp_relative_pointer_manager_v1"u8))
        {
            manager = Ask(registry, Bind, managerKind, (nint)number, (nint)name, 1, 0);
            FollowMouse();
        }
    }

    // Something has gone, as a screen does.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Pass(nint data, nint from, uint number)
    {
    }

    // A seat may get its first mouse late, and must not be asked for it before.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Equip(nint data, nint from, uint capabilities)
    {
        if ((capabilities & HasPointer) == 0)
        {
            Forget(ref movement);
            Forget(ref pointer);
        }
        else if (pointer == 0)
        {
            pointer = Ask(seat, GetPointer, pointerKind, 0);
            FollowMouse();
        }
    }

    private static void FollowMouse()
    {
        if (manager == 0 || pointer == 0)
            return;
        movement = Ask(manager, GetMovement, movementKind, 0, pointer);
        Listen(movement, OfMovement);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Move(nint data, nint from, uint timeHigh, uint timeLow, int x, int y, int plainX, int plainY) => AppWindow.HearMouse();

    // A zero stands for what is to be made.
    private static nint Ask(nint whom, uint what, Kind* answer, params ReadOnlySpan<nint> with)
    {
        fixed (nint* first = with)
            return wl_proxy_marshal_array_constructor_versioned(whom, what, first, answer, 1);
    }

    private static void Listen(nint to, nint[] who) => wl_proxy_add_listener(to, (nint*)Unsafe.AsPointer(ref who[0]), 0);

    private static void Forget(ref nint one)
    {
        if (one != 0)
            wl_proxy_destroy(one);
        one = 0;
    }

    [LibraryImport(Library)]
    private static partial nint wl_proxy_marshal_array_constructor_versioned(nint whom, uint what, nint* with, Kind* answer, uint version);

    [LibraryImport(Library)]
    private static partial void wl_proxy_add_listener(nint to, nint* listeners, nint data);

    [LibraryImport(Library)]
    private static partial void wl_proxy_destroy(nint one);
}
