/*
 * Drives a test body and its camera from keyboard and mouse. Create builds the entities; each
 * update then reads the input, turns the view, moves the body through its CapsuleMover and, unless
 * it flies, lifts it back when it has sunk below the ground. The camera is placed in the late
 * update, from the yaw and pitch that the update left. Yaw and pitch belong to the view: the body
 * only turns after the direction of its movement.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>
/// A capsule with which developers walk or fly through a zone's scene: W, A, S, D, shift runs, space jumps or climbs, F switches flying.
/// The mouse turns the view while its right button is held, or from a left click until escape.
/// </summary>
public sealed class ZUTestCharacter : Component
{
    /// <summary>
    /// PressOnGround must stay negative: CapsuleMover follows ground that falls away only while the
    /// movement points down.
    /// </summary>
    private const float DropHeight = 1.2f, FallenThrough = 2, PressOnGround = -1;
    private const float FastFlight = 3, TurnRate = 10, LeastMoveSquared = 0.001f;
    private const float LowestPitch = -80, HighestPitch = 85;
    private const float EyeHeight = 1.6f, CameraRadius = 0.3f, CameraGap = 0.1f, NearestCamera = 0.5f;

    public Entity? cameraPivot;
    public Camera? cam;
    public float walkSpeed = 6;
    public float runSpeed = 14;
    public float flySpeed = 40;
    public float jumpSpeed = 6;
    public float gravity = -20;

    /// <summary>Degrees for each unit that the mouse moves.</summary>
    public float mouseSensitivity = 0.15f;

    public float cameraDistance = 6;
    public bool fly;

    private CapsuleMover _cc = null!;
    private ZUZone? _zone;
    private float _yaw, _pitch = 15, _vy;

    public static ZUTestCharacter Create(Vector3 position, Entity? parent = null)
    {
        var root = new Entity("TestCharacter", parent) { Position = position };
        var mover = root.Add<CapsuleMover>();
        var body = new Entity("Body", root) { LocalPosition = new Vector3(0, mover.height / 2, 0) }.Add<MeshRenderer>();
        // The mesh is 1 wide and 2 high, so a body of 1.8 by 0.7 needs the scale 0.9 by 0.7.
        // Raised by half its height, it has its feet at the root.
        body.Entity.LocalScale = new Vector3(2 * mover.radius, mover.height / 2, 2 * mover.radius);
        (body.Mesh, body.Shared) = (CapsuleMesh.Make(), new Material(Shader.Find("Lit")));

        var pivot = new Entity("CameraPivot", root);
        var camera = new Entity("PlayerCamera", pivot) { Tag = "MainCamera" }.Add<Camera>();
        (camera.Near, camera.Far) = (0.1f, 3000);
        camera.Entity.Add<SoundListener>();

        var character = root.Add<ZUTestCharacter>();
        (character.cameraPivot, character.cam) = (pivot, camera);
        return character;
    }

    /// <summary>Reads the devices. A left click locks the pointer.</summary>
    public static Input ReadInput()
    {
        // Either device may be absent; its values then read as no movement and no key held.
        var (keys, mouse) = (Keyboard.Current, Mouse.Current);
        if (mouse is { Left.WentDown: true })
            mouse.Locked = true;
        return new Input(
            new Vector2(Axis(Key.D, Key.A), Axis(Key.W, Key.S)), mouse?.Delta ?? default, Held(Key.Space), Held(Key.LeftShift),
            keys?[Key.F].WentDown ?? false, mouse?.Right.Down ?? false, keys?[Key.Escape].WentDown ?? false);

        bool Held(Key key) => keys?[key].Down ?? false;

        // Opposite keys held together cancel out.
        int Axis(Key more, Key less) => (Held(more) ? 1 : 0) - (Held(less) ? 1 : 0);
    }

    protected override void OnCreate()
    {
        _cc = Entity.GetOrAdd<CapsuleMover>();
        _zone = World.First<ZUZone>();
        // Starts the view in the direction the entity faces; zero is along the Z axis.
        _yaw = float.RadiansToDegrees(MathF.Atan2(Entity.Forward.X, Entity.Forward.Z));
    }

    /// <summary>
    /// Negative infinity makes the depth test pass for whatever finite height the zone gives, so
    /// the start places the body even from above.
    /// </summary>
    protected override void OnStart() => PutOnGround(ifDeeperThan: float.NegativeInfinity);

    protected override void OnUpdate()
    {
        var input = ReadInput();
        // The vertical speed is dropped, or an earlier fall would go on after the flight.
        if (input.flyToggle)
            (fly, _vy) = (!fly, 0);
        Look(input);
        // Shortens a diagonal from 1.41 to 1, so that it is no faster; no key at all divides zero
        // by 1.
        var wish = new Vector3(input.move.X, 0, input.move.Y) / Math.Max(1, input.move.Length());
        var direction = Vector3.Transform(wish, Num.Euler(0, _yaw, 0));
        _cc.Move((fly ? Flying(input, wish) : Walking(input, direction)) * Clock.Delta);
        // Without a direction the body keeps its rotation, as there is nothing to look along. The
        // share is capped at 1, so a long frame does not turn it too far.
        if (direction.LengthSquared() > LeastMoveSquared)
            Entity.Rotation = Quaternion.Slerp(Entity.Rotation, Num.Look(direction, Vector3.UnitY), Math.Min(1, TurnRate * Clock.Delta));
        if (!fly)
            PutOnGround(ifDeeperThan: FallenThrough);
    }

    /// <summary>
    /// Runs after the movement, so the camera follows this frame's position. World values are set,
    /// which keeps the body's own turning out of the view.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (!cameraPivot || !cam)
            return;
        var turn = Num.Euler(_pitch, _yaw, 0);
        var (target, back) = (Entity.Position + EyeHeight * Vector3.UnitY, Vector3.Transform(-Vector3.UnitZ, turn));
        var hit = ZoneObstacles.SphereCast(target, back, CameraRadius, cameraDistance);
        // An obstacle at 3 puts the camera at 2.9; one at 0.2 leaves it at 0.5, the least
        // distance.
        cam.Entity.Position = target + back * (hit is { } free ? Math.Max(free - CameraGap, NearestCamera) : cameraDistance);
        cam.Entity.Rotation = turn;
    }

    private void Look(in Input input)
    {
        if (Mouse.Current is not { } mouse)
            return;
        // Comes before the test of the lock, so escape stops the turning in the same frame unless
        // the right button is held.
        if (input.escape)
            mouse.Locked = false;
        if (!input.lookHeld && !mouse.Locked)
            return;
        _yaw += input.look.X * mouseSensitivity;
        _pitch = Math.Clamp(_pitch - input.look.Y * mouseSensitivity, LowestPitch, HighestPitch);
    }

    /// <summary>
    /// The climb is added after the rotation, so space leads straight up wherever the view points.
    /// </summary>
    private Vector3 Flying(in Input input, Vector3 wish) =>
        (Vector3.Transform(wish, Num.Euler(_pitch, _yaw, 0)) + (input.jump ? Vector3.UnitY : default)) * flySpeed * (input.run ? FastFlight : 1);

    private Vector3 Walking(in Input input, Vector3 direction)
    {
        // Grounded stems from the previous Move. In the air gravity adds up; on the ground the
        // speed of the fall is replaced by a jump or the slight press downwards.
        _vy = !_cc.Grounded ? _vy + gravity * Clock.Delta : input.jump ? jumpSpeed : PressOnGround;
        return direction * (input.run ? runSpeed : walkSpeed) + _vy * Vector3.UnitY;
    }

    /// <summary>
    /// Puts the body 1.2 above the ground if it lies deeper than the limit: at height 0 under
    /// ground at 3, a limit of 2 is passed and it lands at 4.2. A height that is not finite changes
    /// nothing.
    /// </summary>
    private void PutOnGround(float ifDeeperThan)
    {
        var position = Entity.Position;
        if (_zone && _zone.GetHeight(position) is var ground && float.IsFinite(ground) && ground - position.Y > ifDeeperThan)
            (Entity.Position, _vy) = (position with { Y = ground + DropHeight }, 0);
    }

    /// <summary>The keys and the mouse of one frame. <c>move</c> is to the right and forward.</summary>
    public readonly record struct Input(Vector2 move, Vector2 look, bool jump, bool run, bool flyToggle, bool lookHeld, bool escape);
}
