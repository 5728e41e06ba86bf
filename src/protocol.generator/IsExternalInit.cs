namespace System.Runtime.CompilerServices;

/// <summary>Records need this type, which the framework that compilers run on does not have.</summary>
internal static class IsExternalInit;
