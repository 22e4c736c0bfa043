using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Velquor.Tests.Practice;

/// <summary>All of our assemblies once more, so that a second game runs in the same process. What is not ours is shared.</summary>
internal sealed class OwnStatics() : AssemblyLoadContext("fellow")
{
    private const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly string[] s_ours = ["Velquor", "Ombra", "Practice"];

    /// <summary>The same type, with the statics of this context.</summary>
    public Type Own(Type type) => LoadFromAssemblyPath(type.Assembly.Location).GetType(type.FullName!)!;

    /// <summary>Runs code of the test here. What it has taken along comes with it as far as it is not ours.</summary>
    public object? Run(Delegate code, params object[] arguments)
    {
        var method = Own(code.Method.DeclaringType!).Module.ResolveMethod(code.Method.MetadataToken)!;
        return method.Invoke(code.Target == null ? null : Copy(code.Target), BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    protected override Assembly? Load(AssemblyName name) =>
        IsOurs(name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;

    private static bool IsOurs(AssemblyName name) => Array.Exists(s_ours, name.Name!.StartsWith);

    private static bool IsOurs(Type type) =>
        IsOurs(type.Assembly.GetName()) || Array.Exists(type.GetGenericArguments(), IsOurs) || (type.GetElementType() is { } element && IsOurs(element));

    private object Copy(object taken)
    {
        var copy = RuntimeHelpers.GetUninitializedObject(Own(taken.GetType()));
        foreach (var field in taken.GetType().GetFields(Fields))
        {
            if (!IsOurs(field.FieldType))
                copy.GetType().GetField(field.Name, Fields)!.SetValue(copy, field.GetValue(taken));
        }
        return copy;
    }
}
