namespace Ombra;

/// <summary>A control with two axes, which are controls of their own.</summary>
public sealed class VectorControl : InputControl
{
    internal VectorControl(string path) : base(path) => (X, Y) = (new($"{path}/x"), new($"{path}/y"));

    public InputControl X { get; }
    public InputControl Y { get; }

    public Vector2 Vector
    {
        get => new(X.Value, Y.Value);
        internal set
        {
            (X.Value, Y.Value) = (value.X, value.Y);
            Value = value.Length();
        }
    }
}
