public delegate void Callback();
public delegate void Callback<in T1>(T1 a1);
public delegate void Callback<in T1, in T2>(T1 a1, T2 a2);
public delegate void Callback<in T1, in T2, in T3>(T1 a1, T2 a2, T3 a3);
public delegate void Callback<in T1, in T2, in T3, in T4>(T1 a1, T2 a2, T3 a3, T4 a4);

public delegate void ParamedCallback(object?[] arguments);
